/*
 * Reads XML files through a callback, falling back from a damaged copy to the next one in the
 * search list, and writes them by way of a second file. Each attempt yields a fault text, empty on
 * success; the last one is thrown when no copy is left.
 */
#include "engine/DataFile.h"

#include <algorithm>
#include <filesystem>
#include <memory>
#include <utility>

#include "engine/FileUtils.h"
#include "engine/Log.h"

namespace {

// Where the file really lies: the packaged folder may hold links.
std::string trueName(const std::string& file) {
  std::error_code error;
  std::filesystem::path place = std::filesystem::canonical(file, error);
  return error ? file : place.string();
}

// Set only while a `read` callback runs, so tellFault may be called only from inside one.
const std::string* beingRead = nullptr;

std::string faultAt(const std::string& file, ptrdiff_t offset, const std::string& cause) {
  const std::string text = readWhole(file).value_or("");
  offset = std::clamp<ptrdiff_t>(offset, 0, text.size());
  return trueName(file) + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + offset, '\n')) +
         ": " + cause;
}

// Answers what is wrong with the file, empty when nothing is.
std::string tryCopy(const std::string& file, const std::function<void(pugi::xml_node)>& read) {
  std::optional<std::string> text = readWhole(file);
  if (!text) return file + " cannot be read";
  pugi::xml_document document;
  pugi::xml_parse_result result = document.load_buffer_inplace(text->data(), text->size());
  if (!result) return faultAt(file, result.offset, result.description());
  // A shared_ptr runs its deleter even for null, so the outer file's name comes back on every way
  // out, also when `read` reads another data file.
  const std::shared_ptr<void> done(nullptr,
                                   [outer = std::exchange(beingRead, &file)](void*) { beingRead = outer; });
  try {
    // DataError must be caught before std::exception, its base, or the line would be lost.
    read(document.document_element());
  } catch (const DataError& error) {
    return faultAt(file, error.offset, error.what());
  } catch (const std::exception& error) {
    return trueName(file) + ": " + error.what();
  }
  return "";
}

}  // namespace

void readDataFile(std::string_view path, const std::function<void(pugi::xml_node)>& read) {
  std::string fault = std::string(path) + " not found";
  bool damaged = false;
  for (const std::string& file : allCopies(path)) {
    if (damaged) logError(fault + "; taking the next copy");
    fault = tryCopy(file, read);
    if (fault.empty()) return;
    damaged = true;
  }
  throw std::runtime_error(fault);
}

void tellFault(pugi::xml_node element, const std::string& cause) {
  logErrorOnce(faultAt(*beingRead, element.offset_debug(), cause));
}

bool writeDataFile(const std::string& path, const pugi::xml_document& document) {
  const std::string fresh = path + ".new";
  std::error_code error;
  if (document.save_file(fresh.c_str())) {
    // The old file stays whole until the new one is complete and takes its name.
    std::filesystem::rename(fresh, path, error);
  } else {
    error = std::make_error_code(std::errc::io_error);
  }
  if (error) logError(path + ": cannot be written: " + error.message());
  return !error;
}
