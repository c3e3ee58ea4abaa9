#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// The texts that windows show, a file for each group of them. Every {} of a text takes the next value.
namespace Language {

// A text that does not exist is answered with its name, so that the gap can be seen and named.
std::string text(const std::string& group, std::string_view name,
                 std::initializer_list<std::string> values = {});

}  // namespace Language
