/*
 * Finds a text by its group and name and puts the given values into its gaps. The file of a group
 * is read as a whole into one record, through the loader handed to loadModule.
 */
#include "game/Language.h"

#include "engine/DataFile.h"
#include "engine/Modules.h"
#include "game/Record.h"

std::string Language::text(const std::string& group, std::string_view name,
                           std::initializer_list<std::string> values) {
  auto texts = loadModule<Record>("language." + group, [&](const std::string&) {
    auto texts = std::make_shared<Record>();
    readDataFile("language/" + group + ".xml", [&](const pugi::xml_node& root) {
      for (const pugi::xml_node& text : root.children()) {
        texts->set(text.attribute("name").value(), std::string(text.attribute("value").value()));
      }
    });
    return texts;
  });
  // A missing "full" of the group "lineup" comes back as "lineup.full".
  if (!texts->has(name)) return group + "." + std::string(name);
  std::string filled = texts->text(name);
  size_t from = 0;
  for (const std::string& value : values) {
    size_t gap = filled.find("{}", from);
    if (gap == std::string::npos) break;
    filled.replace(gap, 2, value);
    // Goes on behind the inserted value, so a {} inside a value is not filled. Surplus gaps stay
    // and surplus values are dropped.
    from = gap + value.size();
  }
  return filled;
}
