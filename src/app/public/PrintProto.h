#pragma once

#include <google/protobuf/message.h>

#include <string>

// Prints the content of a message while PRINT_PROTO is on.
void printProto(const google::protobuf::Message& message);

// The message as text; fields whose name speaks of a password, token or key show "***".
std::string protoText(const google::protobuf::Message& message);
