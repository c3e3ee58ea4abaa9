#pragma once

#include <functional>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

// What is wrong with an element of a data file. Whoever reads the file adds its name and the line.
class DataError : public std::runtime_error {
 public:
  DataError(pugi::xml_node element, const std::string& cause)
      : std::runtime_error(cause), offset(element.offset_debug()) {}

  const ptrdiff_t offset;  // bytes from the file's start
};

// Hands the root of an XML file of the search list to `read`. A copy that is damaged, or that `read` refuses
// with an exception, is logged in one line and the next folder's copy is taken, so that a broken download
// never stops the client. Throws when no copy is left.
void readDataFile(std::string_view path, const std::function<void(pugi::xml_node root)>& read);
// For `read`: logs what is wrong with an element without refusing the file.
void tellFault(pugi::xml_node element, const std::string& cause);
// Writes an XML file; whoever ends while it is written keeps the old one. False, and logged, where that
// fails.
bool writeDataFile(const std::string& path, const pugi::xml_document& document);
