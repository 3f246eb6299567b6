/*
 * Turns a short text into SVG path data, measured in heights of a capital. Open finds a font
 * through fontconfig, cairo sets the letters as one path at a large size, and OutlineRank scales
 * that path down and moves its left edge to x = 0. Nothing is painted, so a surface of one pixel
 * is enough.
 */
#include "Lettering.h"

#include <cairo-ft.h>
#include <fontconfig/fontconfig.h>

#include <sstream>
#include <stdexcept>
#include <string_view>

namespace {

struct Font {
  const char* family;
  int weight;
  const char* package;
};
// In the order of the enum Letters, whose values are used as indexes.
constexpr Font kFonts[] = {{"Inter Display", FC_WEIGHT_EXTRABOLD, "fonts-inter"},
                           {"Noto Serif", FC_WEIGHT_BOLD, "fonts-noto-core"}};

constexpr double kDrawnSize = 1000;  // large, since cairo rounds outlines to 1/256

// Fontconfig answers with the closest font it has, even if the wanted one is missing. Comparing
// the family turns such a silent replacement into an error.
cairo_font_face_t* Open(const Font& font) {
  FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, font.family, FC_WEIGHT, FcTypeInteger,
                                     font.weight, FC_SLANT, FcTypeInteger, FC_SLANT_ROMAN, nullptr);
  FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
  FcDefaultSubstitute(wanted);
  FcResult result;
  FcPattern* found = FcFontMatch(nullptr, wanted, &result);
  FcChar8* family = nullptr;
  if (!found || FcPatternGetString(found, FC_FAMILY, 0, &family) != FcResultMatch ||
      std::string_view(reinterpret_cast<const char*>(family)) != font.family) {
    throw std::runtime_error(std::string(font.family) + " is not installed: package " + font.package);
  }
  return cairo_ft_font_face_create_for_pattern(found);
}

}  // namespace

Lettering OutlineRank(const std::string& text, Letters letters, double tracking) {
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
  cairo_t* context = cairo_create(surface);
  cairo_font_options_t* options = cairo_font_options_create();
  // Hinting would fit outlines and advances to the pixels of the drawn size, and these shifts
  // would remain after scaling.
  cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
  cairo_set_font_options(context, options);
  // Both fonts are opened at the first call, so both must be installed even if one is used.
  static cairo_font_face_t* const faces[] = {Open(kFonts[0]), Open(kFonts[1])};
  cairo_set_font_face(context, faces[static_cast<size_t>(letters)]);
  cairo_set_font_size(context, kDrawnSize);

  cairo_text_extents_t capital;
  cairo_text_extents(context, "H", &capital);
  cairo_move_to(context, 0, 0);
  for (char letter : text) {
    // Each byte is set as a letter of its own, so the text must be ASCII. Cairo leaves the current
    // point where the next letter begins, and tracking moves it further: .1 with a capital 700
    // high adds 70.
    cairo_text_path(context, std::string(1, letter).c_str());
    cairo_rel_move_to(context, tracking * capital.height, 0);
  }
  double left, top, right, bottom;
  cairo_path_extents(context, &left, &top, &right, &bottom);

  std::ostringstream out;
  auto point = [&](const cairo_path_data_t& data) {
    // Only x is shifted. The baseline stays at y = 0 and y grows downwards, so the top of an H is
    // at -1.
    out << (data.point.x - left) / capital.height << ',' << data.point.y / capital.height << ' ';
  };
  cairo_path_t* path = cairo_copy_path(context);
  for (int i = 0; i < path->num_data; i += path->data[i].header.length) {
    const cairo_path_data_t* data = &path->data[i];
    // In the order of cairo's path types: move, line, curve, close. A header's length counts
    // itself and its points, so closing has no points to write.
    constexpr const char* kLetters[] = {"M", "L", "C", "Z"};
    out << kLetters[data->header.type];
    for (int corner = 1; corner < data->header.length; corner++) point(data[corner]);
  }
  cairo_path_destroy(path);
  cairo_font_options_destroy(options);
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  return {out.str(), (right - left) / capital.height};
}
