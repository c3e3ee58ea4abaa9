/*
 * Turns PNG and JPEG data into RGBA pixels, and finds a picture's size without decoding its
 * pixels. The first byte picks the way: 0xff goes to the JPEG library, anything else to the PNG
 * reader, which reports a failure for other formats. PNG colours are multiplied by alpha here,
 * unless the caller says that they may be already and the pixels bear it out. Failures of both
 * libraries leave as std::runtime_error.
 */
#include "engine/Bitmap.h"

#include <turbojpeg.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <memory>
#include <stdexcept>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 4096  // every phone takes a texture of this size
#include <stb/stb_image.h>

namespace {

constexpr char jpegStart = '\xff';  // PNG files begin with another byte

// Reads a JPEG file whose size it has found.
class JpegReader {
 public:
  explicit JpegReader(std::string_view file) : file_(file) {
    int sampling = 0, colours = 0;
    check(tjDecompressHeader3(reader_.get(), data(), file_.size(), &picture.width, &picture.height, &sampling,
                              &colours));
    // STBI_MAX_DIMENSIONS binds only the PNG reader, so JPEG files are held to it here, before
    // readPixels allocates: at most 4096 * 4096 * 4 bytes, 64 MiB.
    if (std::max(picture.width, picture.height) > STBI_MAX_DIMENSIONS) throw std::runtime_error("too large");
  }

  void readPixels() {
    picture.pixels.resize(size_t(picture.width) * picture.height * 4);
    // The 0 stands for rows without padding, as `pixels` is laid out. The flags make a file that
    // is cut short fail instead of giving half a picture, and bound the number of passes that a
    // progressive file may ask for.
    check(tjDecompress2(reader_.get(), data(), file_.size(), picture.pixels.data(), picture.width, 0,
                        picture.height, TJPF_RGBA, TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS));
    picture.opaque = true;
  }

  Bitmap picture;

 private:
  const uint8_t* data() const { return reinterpret_cast<const uint8_t*>(file_.data()); }
  void check(int result) const {
    if (result != 0) throw std::runtime_error(tjGetErrorStr2(reader_.get()));
  }

  // Only a view: the bytes must outlive the reader.
  std::string_view file_;
  std::unique_ptr<void, int (*)(tjhandle)> reader_{tjInitDecompress(), tjDestroy};
};

// The size stands in the first part of most files; some tell much else before it.
Bitmap measureJpeg(std::ifstream& file) {
  std::string start(8192, '\0');
  file.read(start.data(), static_cast<std::streamsize>(start.size()));
  start.resize(static_cast<size_t>(file.gcount()));
  try {
    // A header that lies beyond the first 8192 bytes makes the reader throw; that only means
    // reading on.
    if (Bitmap size = JpegReader(start).picture; size.width > 0) return size;
  } catch (const std::runtime_error&) {
  }
  // Goes on where the first read ended. For a shorter file this adds nothing, and the second
  // reader's exception reaches the caller.
  start.append(std::istreambuf_iterator<char>(file), {});
  return JpegReader(start).picture;
}

[[noreturn]] void fail() {
  const char* reason = stbi_failure_reason();
  throw std::runtime_error(reason ? reason : "broken");
}

const stbi_uc* bytes(std::string_view file) {
  return reinterpret_cast<const stbi_uc*>(file.data());
}

std::ifstream& stream(void* user) {
  return *static_cast<std::ifstream*>(user);
}

bool isMultiplied(const Bitmap& picture) {
  const std::vector<uint8_t>& p = picture.pixels;
  for (size_t i = 0; i < p.size(); i += 4) {
    // A multiplied colour cannot exceed its alpha, so one pixel such as (200, 0, 0, 100) settles
    // it.
    if (std::max({p[i], p[i + 1], p[i + 2]}) > p[i + 3]) return false;
  }
  return true;
}

void multiply(Bitmap& picture) {
  uint8_t* p = picture.pixels.data();
  for (size_t i = 0; i < picture.pixels.size(); i += 4) {
    unsigned alpha = p[i + 3];
    if (alpha == 255) continue;
    for (size_t c = i; c < i + 3; ++c) {
      unsigned product = p[c] * alpha + 128;
      // Divides by 255 with rounding. Colour 255 at alpha 128: 32640 + 128 = 32768, plus 128 is
      // 32896, and the shift gives 128; shifting 32640 alone would give 127.
      p[c] = static_cast<uint8_t>((product + (product >> 8)) >> 8);
    }
  }
}

}  // namespace

Bitmap Bitmap::measure(const std::string& place) {
  std::ifstream file(place, std::ios::binary);
  // peek answers -1 for an empty or missing file. Where char is signed, jpegStart without the cast
  // would be -1 too, and such a file would pass for a JPEG.
  if (file.peek() == static_cast<uint8_t>(jpegStart)) return measureJpeg(file);
  static constexpr stbi_io_callbacks reading = {
      [](void* user, char* to, int size) { return static_cast<int>(stream(user).read(to, size).gcount()); },
      [](void* user, int distance) { stream(user).seekg(distance, std::ios::cur); },
      [](void* user) { return stream(user).good() ? 0 : 1; }};
  Bitmap picture;
  int channels = 0;
  if (!stbi_info_from_callbacks(&reading, &file, &picture.width, &picture.height, &channels)) fail();
  return picture;
}

Bitmap Bitmap::decode(std::string_view file, bool multiplied) {
  if (file.starts_with(jpegStart)) {
    JpegReader reader(file);
    reader.readPixels();
    // A member is not moved by a plain return; without std::move all pixels would be copied.
    return std::move(reader.picture);
  }
  Bitmap picture;
  int channels = 0;
  std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
      stbi_load_from_memory(bytes(file), static_cast<int>(file.size()), &picture.width, &picture.height,
                            &channels, 4),
      stbi_image_free);
  if (!pixels) fail();
  picture.pixels.assign(pixels.get(), pixels.get() + size_t(picture.width) * picture.height * 4);
  // The pixels have four channels whatever the file holds; `channels` tells what it held: 2 is
  // grey with alpha, 4 colour with alpha.
  bool hasAlpha = channels == 2 || channels == 4;
  picture.opaque = !hasAlpha;
  if (hasAlpha && !(multiplied && isMultiplied(picture))) multiply(picture);
  return picture;
}

Bitmap Bitmap::placeholder() {
  constexpr int side = 64, cell = 8;
  Bitmap check{side, side, {}, true};
  for (int i = 0; i < side * side; ++i) {
    // Column plus row of the 8-pixel cell: pixel 8 is in column 1, row 0, so black; pixel 520 in
    // column 1, row 1, so magenta.
    bool loud = (i % side / cell + i / side / cell) % 2 == 0;
    uint8_t value = loud ? 255 : 0;
    check.pixels.insert(check.pixels.end(), {value, 0, value, 255});
  }
  return check;
}

// Nothing is clipped: the rectangle must lie inside the picture, or the iterators leave the
// pixels. The part takes over `opaque` from the whole, even if its own pixels happen to be solid.
Bitmap Bitmap::cut(int x, int y, int width, int height) const {
  Bitmap part{width, height, {}, opaque};
  part.pixels.reserve(size_t(width) * height * 4);
  for (int row = y; row < y + height; ++row) {
    auto start = pixels.begin() + (size_t(row) * this->width + x) * 4;
    part.pixels.insert(part.pixels.end(), start, start + width * 4);
  }
  return part;
}
