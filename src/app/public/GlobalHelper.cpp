/*
 * A flag counts as on only while its global holds the number 1.
 */
#include "app/public/GlobalHelper.h"

#include "engine/Globals.h"

bool isSwitchedOn(const std::string& flag) {
  const double* value = std::get_if<double>(findGlobal(flag));
  return value && *value == 1;
}
