/*
 * Draws text as an outlined and shaded path that fits a box. The letters are laid out at a fixed
 * size, their ink is measured, and the pen is scaled so that ink and outline together fill the
 * room. Text for a tall box is first broken into one character a line.
 */
#include "art/Words.h"

#include <pango/pangocairo.h>

namespace {
std::string stacked(const std::string& text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    // In UTF-8 the bytes after a character's first have 10 as their top bits, so a break never
    // splits a character.
    if (!result.empty() && (text[i] & 0xC0) != 0x80) result += '\n';
    result += text[i];
  }
  return result;
}
}  // namespace

size_t countCharacters(const std::string& text) {
  size_t count = 0;
  for (const char c : text) count += (c & 0xC0) != 0x80;
  return count;
}

void drawWords(Canvas& canvas, const std::string& text, Box box, const WordStyle& style) {
  if (text.empty() || box.width <= 0 || box.height <= 0) return;
  constexpr double letter = 100;  // laid out at this size, then scaled to fit
  cairo_t* pen = canvas.pen();
  // A 40 by 60 box stands upright, a 40 by 50 one does not. Text with its own line breaks stays
  // horizontal.
  const bool upright =
      box.height > box.width * 1.25 && countCharacters(text) > 1 && text.find('\n') == std::string::npos;
  PangoLayout* layout = pango_cairo_create_layout(pen);
  PangoFontDescription* font =
      pango_font_description_from_string(style.serif ? "Noto Serif CJK SC Bold" : "Noto Sans CJK SC Bold");
  pango_font_description_set_absolute_size(font, letter * PANGO_SCALE);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  pango_layout_set_alignment(layout, PANGO_ALIGN_CENTER);
  if (upright) pango_layout_set_line_spacing(layout, 0.72f);
  const std::string shown = upright ? stacked(text) : text;
  pango_layout_set_text(layout, shown.c_str(), static_cast<int>(shown.size()));
  PangoRectangle ink;
  pango_layout_get_pixel_extents(layout, &ink, nullptr);

  const double line = letter * style.outline;
  // The outline adds to both sides: ink 200 wide with outline 0.09 counts as 218, so a box 109
  // wide allows a scale of 0.5.
  const double scale = std::min(box.width / (ink.width + 2 * line), box.height / (ink.height + 2 * line));
  cairo_save(pen);
  cairo_translate(pen, box.midX(), box.midY());
  // Widens only into room that is left over. The stretch must be at least 1, as clamp needs its
  // bounds in order.
  const double wide = std::clamp(box.width / ((ink.width + 2 * line) * scale), 1.0, style.stretch);
  cairo_scale(pen, scale * wide, scale);
  // Points pass through these steps in reverse: the ink's centre goes to the origin, is scaled
  // there, then moves to the box's middle.
  cairo_translate(pen, -ink.x - ink.width / 2.0, -ink.y - ink.height / 2.0);
  canvas.clear();
  cairo_move_to(pen, 0, 0);
  pango_cairo_layout_path(pen, layout);
  g_object_unref(layout);
  if (style.glow > 0) canvas.soft(palette::glow.with(style.glow), letter * 0.25);
  canvas.soft(style.line.with(0.8), letter * 0.08, letter * 0.02, letter * 0.07);
  canvas.stroke(style.line, 2 * line).fillDown(style.top, mix(style.top, style.bottom, 0.35), style.bottom);
  canvas.clear();
  cairo_restore(pen);
}
