/*
 * Builds a message type at run time from a descriptor in text form, fills one message of it and
 * looks at what protoText prints. The descriptor puts secrets at the top, in repeated messages, in
 * map values and in a field that is a message itself, so the masking has to follow the names down
 * through nested messages.
 */
#include "app/public/PrintProto.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

using namespace google::protobuf;

TEST(PrintProto, MasksSecretsAtEveryDepth) {
  FileDescriptorProto file;
  ASSERT_TRUE(TextFormat::ParseFromString(R"(
      name: "login.proto"
      message_type {
        name: "Session"
        field { name: "name" number: 1 type: TYPE_STRING label: LABEL_OPTIONAL }
        field { name: "accessToken" number: 2 type: TYPE_BYTES label: LABEL_OPTIONAL }
      }
      message_type {
        name: "Login"
        field { name: "account" number: 1 type: TYPE_STRING label: LABEL_OPTIONAL }
        field { name: "PassWord" number: 2 type: TYPE_STRING label: LABEL_OPTIONAL }
        field { name: "key" number: 3 type: TYPE_INT64 label: LABEL_REPEATED }
        field { name: "sessions" number: 4 type: TYPE_MESSAGE type_name: "Session" label: LABEL_REPEATED }
        field { name: "token" number: 5 type: TYPE_MESSAGE type_name: "Session" label: LABEL_OPTIONAL }
        field { name: "places" number: 6 type: TYPE_MESSAGE type_name: "PlacesEntry" label: LABEL_REPEATED }
        nested_type {
          name: "PlacesEntry"
          field { name: "key" number: 1 type: TYPE_STRING label: LABEL_OPTIONAL }
          field { name: "value" number: 2 type: TYPE_MESSAGE type_name: "Session" label: LABEL_OPTIONAL }
          options { map_entry: true }
        }
      })",
                                          &file));
  DescriptorPool pool;
  // The descriptors belong to the pool and the prototype to the factory, so both must outlive the
  // message. Declared in this order, the message goes first.
  const Descriptor* type = pool.BuildFile(file)->FindMessageTypeByName("Login");
  DynamicMessageFactory factory;
  std::unique_ptr<Message> login(factory.GetPrototype(type)->New());
  ASSERT_TRUE(TextFormat::ParseFromString(R"(
      account: "小明" PassWord: "hidden" key: 4711 key: 4712
      sessions { name: "phone" accessToken: "hidden" } sessions { name: "tablet" accessToken: "hidden" }
      places { key: "home" value { name: "pc" accessToken: "hidden" } }
      token { name: "hidden" })",
                                          login.get()));

  const std::string text = protoText(*login);
  // "home" is the key of a map entry and has to stay readable, although the repeated field named
  // key in Login is masked.
  for (const char* shown : {"小明", "phone", "tablet", "home", "pc", "PassWord: ***"}) {
    EXPECT_NE(text.find(shown), text.npos) << shown << "\n" << text;
  }
  // "471" begins both 4711 and 4712, so one search finds either number. The name inside token
  // reads "hidden" too: a name is shown in sessions, but here the whole message must be masked.
  for (const char* secret : {"hidden", "471"}) EXPECT_EQ(text.find(secret), text.npos) << text;
}
