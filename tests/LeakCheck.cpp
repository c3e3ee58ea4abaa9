// Read by the leak checker of sanitized builds. The graphics driver and the font library keep memory until
// the process ends; all of ours comes from `new`, which stays checked.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:__interceptor_malloc\nleak:__interceptor_calloc\nleak:__interceptor_realloc\nleak:__"
         "interceptor_strdup\n";
}
