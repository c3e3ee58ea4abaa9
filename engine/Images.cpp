#include "engine/Images.h"

#include <list>
#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "engine/Atlas.h"
#include "engine/Bitmap.h"
#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Log.h"

namespace {

struct Sheet {
  bool good = false;
  std::unordered_map<std::string, Image> frames;
};

struct Loaded {
  std::unordered_map<std::string, Image> files, multipliedFiles;
  std::unordered_map<std::string, Sheet> sheets;
};

}  // namespace

struct Images::Store {
  std::optional<Atlas> atlas;  // none without graphics
  Image white, placeholder;
  std::list<Loaded> loaded = {{}};  // the newest first; nodes may still show older ones

  Image place(int width, int height, const uint8_t* pixels) {
    if (!atlas) return {0, 0, 0, 1, 1, width, height};
    return atlas->place(width, height, pixels);
  }
  Image place(const Bitmap& picture) { return place(picture.width, picture.height, picture.pixels.data()); }

  // A damaged copy is told, and the next folder's is taken: a broken download hides no packaged picture.
  Bitmap read(const std::string& path, bool multiplied = false) const {
    std::optional<std::string> file = readFile(path);
    if (!file) throw std::runtime_error("picture " + path + ": no such file");
    for (size_t next = 1;; ++next) {
      try {
        return atlas ? Bitmap::decode(*file, multiplied) : Bitmap::measure(*file);
      } catch (const std::runtime_error& error) {
        std::vector<std::string> copies = allCopies(path);
        std::string fault = "picture " + path + ": " + error.what();
        if (next >= copies.size()) throw std::runtime_error(fault);
        print(fault + "; taking the next copy");
        file = readWhole(copies[next]).value_or("");
      }
    }
  }

  Image load(const std::string& path, bool multiplied) {
    try {
      return place(read(path, multiplied));
    } catch (const std::runtime_error& error) {
      print(error.what());
      return placeholder;
    }
  }

  // Every frame gets a place of its own, as if it were a file: frames lie edge to edge in their sheet.
  Sheet loadSheet(const std::string& path) {
    Sheet loaded;
    try {
      readDataFile(path, [&](const pugi::xml_node& sheet) {
        Bitmap picture = read(path.substr(0, path.rfind('/') + 1) + sheet.attribute("image").value());
        loaded.frames = cutFrames(sheet, picture);
        loaded.good = true;
      });
    } catch (const std::runtime_error& error) {
      print("sprite sheet " + path + ": " + error.what());
    }
    return loaded;
  }

  std::unordered_map<std::string, Image> cutFrames(const pugi::xml_node& sheet, const Bitmap& picture) {
    std::unordered_map<std::string, Image> frames;
    long long room = 4LL * picture.width * picture.height;  // frames may overlap, but not without end
    for (pugi::xml_node frame : sheet.children("frame")) {
      std::string name = frame.attribute("name").value();
      int x = frame.attribute("x").as_int(), width = frame.attribute("width").as_int();
      int y = frame.attribute("y").as_int(), height = frame.attribute("height").as_int();
      if (x < 0 || y < 0 || width <= 0 || height <= 0 || width > picture.width - x ||
          height > picture.height - y) {
        throw DataError(frame, "frame " + name + " lies outside the picture");
      }
      room -= 1LL * width * height;
      if (room < 0) throw DataError(frame, "the frames hold far more than the picture");
      frames[name] = place(atlas ? picture.cut(x, y, width, height) : Bitmap{width, height, {}});
    }
    return frames;
  }
};

Images::Images(Graphics* graphics) : store_(std::make_unique<Store>()) {
  if (graphics) store_->atlas.emplace(*graphics);
  store_->white = store_->place({1, 1, {255, 255, 255, 255}});
  store_->placeholder = store_->place(Bitmap::placeholder());
  store_->placeholder.missing = true;
}

Images::~Images() = default;

const Image& Images::file(const std::string& path, bool multiplied) {
  Loaded& loaded = store_->loaded.front();
  auto& files = multiplied ? loaded.multipliedFiles : loaded.files;
  auto known = files.find(path);
  if (known == files.end()) known = files.emplace(path, store_->load(path, multiplied)).first;
  return known->second;
}

const Image& Images::frame(const std::string& sheet, const std::string& name) {
  auto& sheets = store_->loaded.front().sheets;
  auto known = sheets.find(sheet);
  if (known == sheets.end()) known = sheets.emplace(sheet, store_->loadSheet(sheet)).first;
  auto& [good, frames] = known->second;
  auto frame = frames.find(name);
  if (frame != frames.end()) return frame->second;
  if (good) print("sprite sheet " + sheet + ": no frame " + name);
  return frames.emplace(name, store_->placeholder).first->second;
}

void Images::reload() {
  store_->loaded.emplace_front();
}

const Image& Images::white() {
  return store_->white;
}

Image Images::place(int width, int height, const uint8_t* pixels) {
  return store_->place(width, height, pixels);
}
