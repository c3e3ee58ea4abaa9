/*
 * Draws lists of textured quads with one shader program, one vertex buffer and one fixed index
 * buffer. The constructor binds the program and both buffers, and draw relies on them staying
 * bound. For each frame, draw uploads all vertices at once and then goes through the batches in
 * order, setting mask, threshold and texture for each. Masks live in the stencil buffer: batches
 * that push or pop one change only the stencil, and the batches between them are held to the
 * pixels it marks.
 */
#include "engine/Graphics.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <string>

namespace {

constexpr uint32_t quadsADraw = 16384;  // as many as 16-bit indices reach

// Positions are pixels from the bottom-left corner, mapped to the range from -1 to 1: in a frame
// 1280 wide, x = 320 becomes -0.5.
constexpr char vertexShader[] = R"(
attribute vec2 position;
attribute vec2 texturePlace;
attribute vec4 tint;
uniform vec2 frameSize;
varying vec2 place;
varying vec4 colour;
void main() {
  place = texturePlace;
  colour = tint;
  gl_Position = vec4(position * 2.0 / frameSize - 1.0, 0.0, 1.0);
})";

// A discarded pixel leaves the stencil alone too, so a mask takes the shape of its picture's
// alpha. The threshold is held against the picture alone, before the tint.
constexpr char fragmentShader[] = R"(
precision mediump float;
uniform sampler2D picture;
uniform float threshold;
varying highp vec2 place;
varying vec4 colour;
void main() {
  vec4 texel = texture2D(picture, place);
  if (texel.a <= threshold) discard;
  gl_FragColor = texel * colour;
})";

enum ShaderInput : GLuint { Position, TexturePlace, Tint };

GLuint compile(GLenum kind, const char* source) {
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (!good) {
    char reason[512] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw std::runtime_error(std::string("the graphics driver refuses a shader: ") + reason);
  }
  return shader;
}

GLuint link() {
  GLuint vertex = compile(GL_VERTEX_SHADER, vertexShader);
  GLuint fragment = compile(GL_FRAGMENT_SHADER, fragmentShader);
  GLuint program = glCreateProgram();
  glAttachShader(program, vertex);
  glAttachShader(program, fragment);
  // Places have to be bound before linking to take effect; pointAt and the constructor count on
  // these numbers.
  glBindAttribLocation(program, Position, "position");
  glBindAttribLocation(program, TexturePlace, "texturePlace");
  glBindAttribLocation(program, Tint, "tint");
  glLinkProgram(program);
  // The shaders are still attached, so this only marks them; they go when the program is deleted.
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  GLint good = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &good);
  if (!good) throw std::runtime_error("the graphics driver refuses the shaders");
  return program;
}

std::vector<uint16_t> quadIndices() {
  std::vector<uint16_t> indices;
  indices.reserve(quadsADraw * 6);
  // Each quad is two triangles that share the corners 0 and 2, so its vertices have to run around
  // its edge. The last quad starts at 65532 and ends at 65535, the largest 16-bit value.
  for (uint32_t first = 0; first < quadsADraw * 4; first += 4) {
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<uint16_t>(first + corner));
  }
  return indices;
}

// Moves the start of the attributes within the bound vertex buffer, so that index 0 means the
// first corner of this quad. That is how quads beyond the reach of 16-bit indices are drawn.
void pointAt(uint32_t firstQuad) {
  auto at = [start = size_t{firstQuad} * 4 * sizeof(Vertex)](size_t member) {
    return reinterpret_cast<const void*>(start + member);
  };
  glVertexAttribPointer(Position, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, x)));
  glVertexAttribPointer(TexturePlace, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, u)));
  glVertexAttribPointer(Tint, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, r)));
}

// The stencil counts the masks that a pixel lies in: a Push raises the pixels of its shape by one, a Pop
// lowers them again.
void setMask(MaskStep step, uint8_t depth) {
  if (step == MaskStep::None && depth == 0) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  // The depth of a Push and of its Pop is the one outside the mask. With depth 1, a Push turns 1
  // into 2 inside its shape, content at depth 2 is drawn only there, and the Pop looks for 2 and
  // turns it back into 1.
  glStencilFunc(GL_EQUAL, step == MaskStep::Pop ? depth + 1 : depth, 0xff);
  GLenum passed = step == MaskStep::Push ? GL_INCR : step == MaskStep::Pop ? GL_DECR : GL_KEEP;
  glStencilOp(GL_KEEP, GL_KEEP, passed);
}

}  // namespace

Graphics::Graphics() : program_(link()) {
  glUseProgram(program_);
  // The picture is read from texture unit 0, which stays the active one, so a plain glBindTexture
  // is enough everywhere.
  glUniform1i(glGetUniformLocation(program_, "picture"), 0);
  frameSize_ = glGetUniformLocation(program_, "frameSize");
  threshold_ = glGetUniformLocation(program_, "threshold");

  uint32_t buffers[2];
  glGenBuffers(2, buffers);
  vertexBuffer_ = buffers[0];
  indexBuffer_ = buffers[1];
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
  std::vector<uint16_t> indices = quadIndices();
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint16_t), indices.data(), GL_STATIC_DRAW);
  for (GLuint attribute : {Position, TexturePlace, Tint}) glEnableVertexAttribArray(attribute);

  glEnable(GL_BLEND);
  // Colours come multiplied by alpha, so the source is added whole: 0.5 at half alpha over 0.2
  // gives 0.5 + 0.5 · 0.2 = 0.6.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glClearColor(0, 0, 0, 1);
}

Graphics::~Graphics() {
  glDeleteBuffers(1, &vertexBuffer_);
  glDeleteBuffers(1, &indexBuffer_);
  glDeleteProgram(program_);
}

TextureId Graphics::createTexture(int width, int height, const uint8_t* pixels) {
  TextureId texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  // The default filter needs mipmaps, which are not made here, and OpenGL ES 2 samples textures
  // whose sides are no powers of two only when they are clamped.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  return texture;
}

void Graphics::updateTexture(TextureId texture, int x, int y, int width, int height, const uint8_t* pixels) {
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void Graphics::destroyTexture(TextureId texture) {
  glDeleteTextures(1, &texture);
}

void Graphics::draw(const DrawList& list, int frameWidth, int frameHeight) {
  glViewport(0, 0, frameWidth, frameHeight);
  glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  if (list.vertices.empty()) return;
  glUniform2f(frameSize_, static_cast<float>(frameWidth), static_cast<float>(frameHeight));
  glBufferData(GL_ARRAY_BUFFER, list.vertices.size() * sizeof(Vertex), list.vertices.data(), GL_STREAM_DRAW);

  uint32_t reachable = 0;  // first quad that the indices reach
  // The last frame may have left the attributes at a later quad.
  pointAt(reachable);
  for (const Batch& batch : list.batches) {
    bool marks = batch.mask != MaskStep::None;
    setMask(batch.mask, batch.maskDepth);
    glColorMask(!marks, !marks, !marks, !marks);
    // No alpha is as low as -1, so ordinary batches keep all their pixels.
    glUniform1f(threshold_, marks ? batch.alphaThreshold : -1);
    glBindTexture(GL_TEXTURE_2D, batch.texture);
    for (uint32_t done = 0; done < batch.quads;) {
      uint32_t first = batch.firstQuad + done;
      uint32_t count = std::min(batch.quads - done, quadsADraw);
      // The attributes move only when needed. From 0, a batch of 10000 quads at 10000 would end
      // beyond 16384, so they move to 10000; one of 5000 at 20000 then still fits below 26384 and
      // starts at index 60000.
      if (first < reachable || first + count > reachable + quadsADraw) pointAt(reachable = first);
      glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count * 6), GL_UNSIGNED_SHORT,
                     reinterpret_cast<const void*>(size_t{first - reachable} * 6 * sizeof(uint16_t)));
      done += count;
    }
  }
  // Clearing obeys the colour mask too: if a mask batch came last, the next frame would not be
  // cleared to black.
  glColorMask(true, true, true, true);
}

std::vector<uint8_t> Graphics::readFrame(int frameWidth, int frameHeight) {
  size_t row = size_t(frameWidth) * 4;
  std::vector<uint8_t> pixels(row * frameHeight);
  glReadPixels(0, 0, frameWidth, frameHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  // OpenGL gives the bottom row first, so rows are swapped in pairs from the outside in; the
  // middle one of an odd number stays.
  for (int top = 0, bottom = frameHeight - 1; top < bottom; ++top, --bottom) {
    std::swap_ranges(&pixels[top * row], &pixels[top * row] + row, &pixels[bottom * row]);
  }
  return pixels;
}
