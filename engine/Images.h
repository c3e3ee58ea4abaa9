#pragma once

#include <memory>
#include <string>

#include "engine/DrawList.h"

struct PictureFile;

// A picture and its place in a texture. Lives as long as the client; its texture comes when it is to be shown
// and may leave when it is not.
struct Image {
  TextureId texture = 0;                 // 0 while there is none
  float u0 = 0, v0 = 0, u1 = 1, v1 = 1;  // left, top, right, bottom
  int width = 0, height = 0;             // pixels
  bool missing = false;                  // stands for a picture that could not be loaded
  bool opaque = false;                   // hides all that lies under it
  PictureFile* file = nullptr;           // where it comes from again
  mutable uint32_t shown = 0;            // the number of the last frame that showed or lacked it
};

class Graphics;

// The pictures and sprite-sheet frames of the client. Their sizes are known at once; the pictures themselves
// are read and decoded beside the frames once a frame lacks them, and leave again, those shown longest ago
// first, before the textures outgrow their budget. Small ones share large textures, so that a screen takes
// few draw calls.
class Images {
 public:
  explicit Images(Graphics* graphics);  // without graphics, pictures have their size but no texture (tests)
  ~Images();

  // A missing or broken picture is logged once and answered with an unmistakable placeholder. `multiplied`
  // says that the file's colours may be stored multiplied by their alpha.
  const Image& file(const std::string& path, bool multiplied = false);
  const Image& frame(const std::string& sheet, const std::string& name);

  // Sees to the pictures that the frame lacks and takes in what comes until that time of the clock. Answers
  // whether any came, so that it is worth painting the frame anew.
  bool load(const DrawList& frame, double until);
  bool loading() const;  // some are under way
  // Makes a shared texture ahead of its need, which takes the graphics a while; false when there are enough.
  bool makeRoom();
  // Pictures that were shown since that frame stay, whatever the budget says.
  void keepSince(uint32_t frame);

  void setBudget(size_t bytes);  // of all textures together
  size_t memory() const;         // bytes that they take

  // Reads the files anew when they are next asked for. What is in use stays as it is.
  void reload();

  // A white pixel, for plain colours.
  const Image& white();

  // Places pixels (RGBA, multiplied) into a shared texture, until they are removed.
  Image place(int width, int height, const uint8_t* pixels);
  void remove(const Image& placed);

 private:
  struct Store;
  std::unique_ptr<Store> store_;
};
