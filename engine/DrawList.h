#pragma once

#include <cstdint>
#include <vector>

#include "engine/Geometry.h"

using TextureId = uint32_t;  // 0 is none

// A corner of a quad, in pixels of the display from its bottom-left corner. Textures hold colours multiplied
// by their alpha, and so does the tint: a tint with colour but no alpha adds to what lies below.
struct Vertex {
  float x, y, u, v;
  uint8_t r, g, b, a;

  bool operator==(const Vertex&) const = default;
};

// What a batch does with the mask that clips later batches to the shape of a picture.
enum class MaskStep : uint8_t { None, Push, Pop };

// Consecutive quads (four vertices each, in the order of their outline) that share all graphics state.
struct Batch {
  TextureId texture = 0;
  uint32_t firstQuad = 0;
  uint32_t quads = 0;
  MaskStep mask = MaskStep::None;
  uint8_t maskDepth = 0;     // how many masks clip this batch; for a Push or Pop, the masks around it
  float alphaThreshold = 0;  // a Push or Pop marks the pixels whose alpha lies above it

  bool operator==(const Batch&) const = default;
};

struct Image;

// All that a frame shows, as plain data: the scene fills it, the graphics draw it.
struct DrawList {
  std::vector<Vertex> vertices;
  std::vector<Batch> batches;
  std::vector<const Image*> missing;  // belong to the frame but have no texture yet
  uint32_t number = 0;                // later frames have higher ones

  void clear() {
    vertices.clear();
    batches.clear();
    missing.clear();
  }
  bool looksLike(const DrawList& other) const {
    return batches == other.batches && vertices == other.vertices;
  }
};
