#include "engine/Images.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <list>
#include <optional>
#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "engine/Atlas.h"
#include "engine/Bitmap.h"
#include "engine/Clock.h"
#include "engine/DataFile.h"
#include "engine/Decoder.h"
#include "engine/FileUtils.h"
#include "engine/Graphics.h"
#include "engine/Log.h"

// A picture's file with what is cut from it: one image, or the frames of a sheet.
struct PictureFile {
  std::string path;
  bool multiplied = false;
  std::deque<Image> images;
  std::vector<Decoder::Cut> cuts;  // a sheet's, in the order of the images
  size_t damaged = 0;              // copies on the search list that turned out to be no good
  bool underWay = false;
};

namespace {

constexpr int pageSide = 1920;                          // making a larger one takes too much of a frame
constexpr int largestShared = pageSide * pageSide / 8;  // pixels; larger pictures have a texture of their own
constexpr size_t shareOfFrame = 4 << 20;                // bytes that go to the graphics at a time
constexpr size_t leastToFree = 4 << 20;                 // bytes; looking for what may leave takes a moment

struct Sheet {
  bool good = false;
  PictureFile picture;
  std::unordered_map<std::string, const Image*> frames;  // of the picture's images
};

struct Loaded {
  std::unordered_map<std::string, PictureFile> files, multipliedFiles;
  std::unordered_map<std::string, Sheet> sheets;
};

// Never destroyed: kept layouts hold on to images, also from one display to the next.
struct Kept {
  Image placeholder;
  std::list<Loaded> loaded;  // the newest first; nodes may still show older ones
};

Kept& kept() {
  static auto& all = *new Kept;
  return all;
}

template <class Call>
void forEachFile(Call call) {
  for (Loaded& each : kept().loaded) {
    for (auto& [path, file] : each.files) call(file);
    for (auto& [path, file] : each.multipliedFiles) call(file);
    for (auto& [path, sheet] : each.sheets) call(sheet.picture);
  }
}

size_t bytesOf(const Image& image) {
  return size_t(image.width) * image.height * 4;
}

bool sharesPage(const Image& image) {
  return std::max(image.width, image.height) <= pageSide / 2 && image.width * image.height <= largestShared;
}

}  // namespace

struct Images::Store {
  explicit Store(Graphics* graphics) : graphics(graphics) {
    if (graphics) shared.emplace(*graphics, pageSide);
  }
  ~Store() {
    if (graphics) letGo(false, memory(), 0);
  }

  Graphics* graphics;  // none in tests
  std::optional<Atlas> shared;
  size_t single = 0;  // bytes of the textures that hold one picture
  size_t budget = 128 << 20;
  uint32_t keptSince = 0;
  Image white;
  Image& placeholder = kept().placeholder;
  Decoder decoder;

  size_t memory() const { return graphics ? single + shared->bytes() : 0; }

  Image placePixels(int width, int height, const uint8_t* pixels) {
    Image image;
    image.width = width;
    image.height = height;
    if (!sharesPage(image)) return {};  // a damaged font's letter
    image.texture = 1;                  // nobody looks it up without graphics
    if (graphics) share(image, pixels, true);
    return image;
  }

  // The copy that counts; empty when none is left.
  std::string placeOf(const PictureFile& file) const {
    if (file.damaged == 0) return fullPath(file.path);
    std::vector<std::string> copies = allCopies(file.path);
    return file.damaged < copies.size() ? copies[file.damaged] : "";
  }

  // A damaged copy is told, and the next folder's is taken: a broken download hides no packaged picture.
  bool passOver(PictureFile& file, const std::string& fault) const {
    ++file.damaged;
    bool more = !placeOf(file).empty();
    logError("picture " + file.path + ": " + fault + (more ? "; taking the next copy" : ""));
    return more;
  }

  // Without width when no copy is any good.
  Bitmap measure(PictureFile& file) const {
    std::string place = placeOf(file);
    if (place.empty()) {
      readFile(file.path);  // tells the developer who wants to know
      logError("picture " + file.path + ": no such file");
    }
    for (; !place.empty(); place = placeOf(file)) {
      try {
        return Bitmap::measure(place);
      } catch (const std::runtime_error& error) {
        passOver(file, error.what());
      }
    }
    return {};
  }

  Image imageOf(PictureFile& file, int width, int height) const {
    Image image;
    image.texture = graphics ? 0 : 1;
    image.width = width;
    image.height = height;
    image.file = &file;
    return image;
  }

  void open(PictureFile& file, const std::string& path, bool multiplied) {
    file.path = path;
    file.multiplied = multiplied;
    Bitmap size = measure(file);
    file.images.push_back(size.width == 0 ? placeholder : imageOf(file, size.width, size.height));
  }

  // Every frame gets a place of its own, as if it were a file: frames lie edge to edge in their sheet.
  void open(Sheet& sheet, const std::string& path) {
    try {
      readDataFile(path, [&](const pugi::xml_node& element) {
        sheet = {};
        sheet.picture.path = path.substr(0, path.rfind('/') + 1) + element.attribute("image").value();
        Bitmap size = measure(sheet.picture);
        if (size.width == 0) throw DataError(element, "its picture is no good");
        cutFrames(element, size, sheet);
        sheet.good = true;
      });
    } catch (const std::runtime_error& error) {
      sheet.frames.clear();
      logError("sprite sheet " + path + ": " + error.what());
    }
  }

  void cutFrames(const pugi::xml_node& element, const Bitmap& size, Sheet& sheet) const {
    long long room = 4LL * size.width * size.height;  // frames may overlap, but not without end
    for (pugi::xml_node frame : element.children("frame")) {
      std::string name = frame.attribute("name").value();
      int x = frame.attribute("x").as_int(), width = frame.attribute("width").as_int();
      int y = frame.attribute("y").as_int(), height = frame.attribute("height").as_int();
      if (x < 0 || y < 0 || width <= 0 || height <= 0 || width > size.width - x || height > size.height - y) {
        throw DataError(frame, "frame " + name + " lies outside the picture");
      }
      room -= 1LL * width * height;
      if (room < 0) throw DataError(frame, "the frames hold far more than the picture");
      sheet.picture.cuts.push_back({x, y, width, height});
      sheet.frames[name] = &sheet.picture.images.emplace_back(imageOf(sheet.picture, width, height));
    }
  }

  void request(PictureFile& file) {
    if (file.underWay) return;
    file.underWay = true;
    decoder.add({&file, placeOf(file), file.multiplied, file.cuts, {}, {}});
  }

  void takeIn(const Decoder::Job& job) {
    PictureFile& file = *job.file;
    file.underWay = false;
    if (!job.fault.empty() && passOver(file, job.fault)) return;  // the next frame asks for it again
    for (size_t i = 0; i < file.images.size(); ++i) {
      if (file.images[i].texture) continue;  // of a sheet, some frames may have stayed
      if (job.fault.empty()) {
        place(file.images[i], job.pictures[i]);
      } else {
        file.images[i] = placeholder;
      }
    }
  }

  void place(Image& image, const Bitmap& picture) {
    image.width = picture.width;
    image.height = picture.height;
    image.opaque = picture.opaque;
    if (!sharesPage(image)) {
      keepToBudget(bytesOf(image));
      image.texture = graphics->createTexture(image.width, image.height, picture.pixels.data());
      single += bytesOf(image);
      return;
    }
    share(image, picture.pixels.data(), false);
  }

  void share(Image& image, const uint8_t* pixels, bool forGood) {
    while (!shared->place(image, pixels, forGood)) {
      if (!mayGrow() && letGo(true, leastToFree, keptSince) > 0) continue;
      addPage();  // beyond their share when the display shows all that they hold
    }
  }

  // Shared textures take half of the budget at the most.
  bool mayGrow() const { return shared->bytes() + shared->pageBytes() <= budget / 2; }

  void addPage() {
    keepToBudget(shared->pageBytes());
    shared->addPage();
  }

  // Before so many bytes are added.
  void keepToBudget(size_t more) {
    if (memory() + more > budget) letGo(false, memory() + more - budget, keptSince);
  }

  // Those shown longest ago go first; those shown since the frame stay. Answers how many bytes went.
  size_t letGo(bool sharing, size_t bytes, uint32_t since) {
    std::vector<Image*> old;
    forEachFile([&](PictureFile& file) {
      for (Image& image : file.images) {
        bool shows = since > 0 && image.shown >= since;
        if (image.texture && !image.missing && sharesPage(image) == sharing && !shows) old.push_back(&image);
      }
    });
    std::sort(old.begin(), old.end(), [](Image* a, Image* b) { return a->shown < b->shown; });
    size_t gone = 0;
    for (size_t i = 0; i < old.size() && gone < bytes; ++i) {
      gone += bytesOf(*old[i]);
      if (sharing) {
        shared->remove(*old[i]);
      } else {
        graphics->destroyTexture(old[i]->texture);
        single -= bytesOf(*old[i]);
      }
      old[i]->texture = 0;
    }
    return gone;
  }
};

Images::Images(Graphics* graphics) : store_(std::make_unique<Store>(graphics)) {
  const uint8_t pixel[] = {255, 255, 255, 255};
  store_->white = store_->placePixels(1, 1, pixel);
  Bitmap loud = Bitmap::placeholder();
  store_->placeholder = store_->placePixels(loud.width, loud.height, loud.pixels.data());
  store_->placeholder.missing = true;
  forEachFile([this](PictureFile& file) {
    file.underWay = false;
    for (Image& image : file.images) {
      if (image.missing) {
        image = store_->placeholder;
      } else {
        image.texture = store_->graphics ? 0 : 1;
      }
    }
  });
  reload();
}

Images::~Images() = default;

const Image& Images::file(const std::string& path, bool multiplied) {
  Loaded& loaded = kept().loaded.front();
  auto [known, isNew] = (multiplied ? loaded.multipliedFiles : loaded.files).try_emplace(path);
  if (isNew) store_->open(known->second, path, multiplied);
  return known->second.images.front();
}

const Image& Images::frame(const std::string& sheet, const std::string& name) {
  auto [known, isNew] = kept().loaded.front().sheets.try_emplace(sheet);
  if (isNew) store_->open(known->second, sheet);
  auto& [good, picture, frames] = known->second;
  auto frame = frames.find(name);
  if (frame != frames.end()) return *frame->second;
  if (good) logError("sprite sheet " + sheet + ": no frame " + name);
  return *frames.emplace(name, &store_->placeholder).first->second;
}

bool Images::load(const DrawList& frame, double until) {
  for (const Image* image : frame.missing) store_->request(*image->file);
  bool came = false;
  size_t room = std::numeric_limits<size_t>::max();  // one picture may be larger than a frame's share
  size_t taken = 0;
  while (auto job = store_->decoder.take(until, room)) {
    store_->takeIn(*job);
    came = true;
    taken += job->bytes();
    if (taken >= shareOfFrame || Clock::now() >= until) break;
    room = shareOfFrame - taken;
  }
  return came;
}

bool Images::makeRoom() {
  if (!store_->graphics || !store_->mayGrow()) return false;
  store_->addPage();
  return true;
}

bool Images::loading() const {
  return store_->decoder.underWay() > 0;
}

void Images::keepSince(uint32_t frame) {
  store_->keptSince = frame;
}

void Images::setBudget(size_t bytes) {
  store_->budget = bytes;
}

size_t Images::memory() const {
  return store_->memory();
}

void Images::reload() {
  kept().loaded.emplace_front();
}

const Image& Images::white() {
  return store_->white;
}

Image Images::place(int width, int height, const uint8_t* pixels) {
  return store_->placePixels(width, height, pixels);
}

void Images::remove(const Image& placed) {
  if (store_->graphics) store_->shared->remove(placed);
}
