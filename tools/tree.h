#pragma once

#include <ostream>
#include <string>

// Prints one tab-separated line for every node of a layout file, with all that the file sets on it.
void printTree(const std::string& layoutPath, const std::string& file, std::ostream& out);
