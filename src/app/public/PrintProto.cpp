/*
 * Writes protobuf messages as text for the log with the values of secret fields replaced. Before
 * printing, the message is walked and a mask is registered with the printer for each secret field
 * that is set; the printer then calls the mask instead of its usual output.
 */
#include "app/public/PrintProto.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/text_format.h>

#include <algorithm>
#include <memory>
#include <vector>

#include "config.h"
#include "engine/Log.h"

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::TextFormat;

namespace {

// Prints "***" whatever the field's kind.
class Mask : public TextFormat::FastFieldValuePrinter {
  using Out = TextFormat::BaseTextGenerator;

  void PrintBool(bool, Out* out) const override { out->PrintLiteral("***"); }
  void PrintInt32(int32_t, Out* out) const override { out->PrintLiteral("***"); }
  void PrintUInt32(uint32_t, Out* out) const override { out->PrintLiteral("***"); }
  void PrintInt64(int64_t, Out* out) const override { out->PrintLiteral("***"); }
  void PrintUInt64(uint64_t, Out* out) const override { out->PrintLiteral("***"); }
  void PrintFloat(float, Out* out) const override { out->PrintLiteral("***"); }
  void PrintDouble(double, Out* out) const override { out->PrintLiteral("***"); }
  void PrintString(const std::string&, Out* out) const override { out->PrintLiteral("***"); }
  void PrintBytes(const std::string&, Out* out) const override { out->PrintLiteral("***"); }
  void PrintEnum(int32_t, const std::string&, Out* out) const override { out->PrintLiteral("***"); }
  // Returning true tells the printer that the content is done; otherwise it would go on to print
  // the nested fields.
  bool PrintMessageContent(const Message&, int, int, bool, Out* out) const override {
    out->PrintLiteral("***");
    return true;
  }
};

// Goes by the name alone and ignores case: "accessToken" becomes "accesstoken" and matches
// "token". Any name that merely contains one of the words matches as well.
bool isSecret(const FieldDescriptor& field) {
  // Only the entry type that protobuf generates for a map has a `map_key`; its fields are called
  // "key" and "value" in every map.
  if (field.containing_type()->map_key()) return false;  // "key" is no secret there
  std::string name = field.name();
  // Taken as unsigned because `tolower` is undefined for negative values other than EOF.
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  for (const char* word : {"passw", "pwd", "token", "key", "secret"}) {
    if (name.find(word) != name.npos) return true;
  }
  return false;
}

void maskSecrets(const Message& message, TextFormat::Printer& printer) {
  std::vector<const FieldDescriptor*> fields;
  const auto& reflection = *message.GetReflection();
  // Lists only fields that are set, and repeated ones only if they are not empty. The others are
  // not printed either.
  reflection.ListFields(message, &fields);
  for (const FieldDescriptor* field : fields) {
    // Tested before the type, so a secret message is masked as a whole and not searched further.
    if (isSecret(*field)) {
      auto mask = std::make_unique<Mask>();
      // The printer owns the mask only if it accepts it. It refuses a second one for the same
      // field, as happens when a repeated message holds the field in several elements; the spare
      // mask is then freed here, and the first serves them all.
      if (printer.RegisterFieldValuePrinter(field, mask.get())) mask.release();
    } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
      if (!field->is_repeated()) maskSecrets(reflection.GetMessage(message, field), printer);
      for (int i = 0; field->is_repeated() && i < reflection.FieldSize(message, field); ++i) {
        maskSecrets(reflection.GetRepeatedMessage(message, field, i), printer);
      }
    }
  }
}

}  // namespace

void printProto(const Message& message) {
  // The text is built only while printing is on, so a disabled log does not cost the walk through
  // the message.
  if (PRINT_PROTO) print(message.GetDescriptor()->full_name() + "\n" + protoText(message));
}

std::string protoText(const Message& message) {
  TextFormat::Printer printer;
  printer.SetUseUtf8StringEscaping(true);
  printer.SetHideUnknownFields(true);  // without names, nobody can tell the secrets among them
  maskSecrets(message, printer);
  std::string text;
  printer.PrintToString(message, &text);
  return text;
}
