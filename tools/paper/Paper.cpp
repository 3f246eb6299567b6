/*
 * Draws shapes, folds, lines and soft shadows with cairo into one image and saves it as PNG or
 * JPEG. The constructor sets the matrix that turns units of the scene into pixels, and the drawing
 * methods use the matrix and clip that are current. Within and Clipped change these only while
 * their callback runs, so they can be nested. Cast swaps in another context during its callback,
 * so the same drawing calls fill a shadow mask instead. Code that reads pixels directly flushes
 * the surface first, and code that writes them must mark it dirty afterwards.
 */
#include "Paper.h"

#include <gdk-pixbuf/gdk-pixbuf.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>
#include <vector>

namespace {

constexpr Colour kShadowInk{.05, .08, .16};

// A blur made of three averages over five neighbours, in each direction. Shadows are drawn so small that this blur is
// always wide enough.
constexpr int kReach = 2;
// One average over five neighbours has a variance of 2. Three add up to 6, whose root is about
// 2.45, so this number depends on kReach and on the three passes.
constexpr double kBlurOfMeans = 2.45;

// Keeps a running sum of five values, with the first and last repeated beyond the ends. "step" is
// the distance in bytes between neighbours, and "values" needs room for "count" numbers. It holds
// a copy for each pass, because the line is overwritten on the way.
void BlurLine(uint8_t* line, int count, int step, std::vector<int>& values) {
  for (int pass = 0; pass < 3; pass++) {
    for (int i = 0; i < count; i++) values[i] = line[i * step];
    int sum = 0;
    for (int i = -kReach; i <= kReach; i++) sum += values[std::clamp(i, 0, count - 1)];
    for (int i = 0; i < count; i++) {
      line[i * step] = uint8_t(sum / (2 * kReach + 1));
      sum += values[std::min(i + kReach + 1, count - 1)] - values[std::max(i - kReach, 0)];
    }
  }
}

void Blur(cairo_surface_t* mask) {
  cairo_surface_flush(mask);
  const int width = cairo_image_surface_get_width(mask), height = cairo_image_surface_get_height(mask);
  const int stride = cairo_image_surface_get_stride(mask);
  uint8_t* data = cairo_image_surface_get_data(mask);
  std::vector<int> values(std::max(width, height));
  for (int y = 0; y < height; y++) BlurLine(data + y * stride, width, 1, values);
  for (int x = 0; x < width; x++) BlurLine(data + x, height, stride, values);
  cairo_surface_mark_dirty(mask);
}

// Drops the alpha, so clear pixels become black. The caller owns the result and has to unref it.
GdkPixbuf* ToPixbuf(cairo_surface_t* surface, int left, int top, int width, int height) {
  cairo_surface_flush(surface);
  const int stride = cairo_image_surface_get_stride(surface) / 4;
  const auto* pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface));
  GdkPixbuf* image = gdk_pixbuf_new(GDK_COLORSPACE_RGB, false, 8, width, height);
  for (int y = 0; y < height; y++) {
    guchar* to = gdk_pixbuf_get_pixels(image) + y * gdk_pixbuf_get_rowstride(image);
    for (int x = 0; x < width; x++) {
      for (const int shift : {16, 8, 0}) *to++ = guchar(pixels[(top + y) * stride + left + x] >> shift);
    }
  }
  return image;
}

void SaveJpeg(GdkPixbuf* image, const std::filesystem::path& file) {
  GError* error = nullptr;
  if (!gdk_pixbuf_save(image, file.c_str(), "jpeg", &error, "quality", "85", nullptr)) {
    throw std::runtime_error(file.string() + ": " + error->message);
  }
}

}  // namespace

Paper::Paper(int width, int height, Point corner, double scale, Ground ground)
    : _width(width),
      _height(height),
      _scale(scale),
      _surface(cairo_image_surface_create(ground == Ground::Clear ? CAIRO_FORMAT_ARGB32 : CAIRO_FORMAT_RGB24, width,
                                          height)),
      _context(cairo_create(_surface)) {
  // Cairo applies the later call to a point first, so the corner is subtracted before scaling.
  // With the corner {-52, -134} and the scale 1.5, the scene's {0, 0} lands at {78, 201} in
  // pixels.
  cairo_scale(_context, _scale, _scale);
  cairo_translate(_context, -corner.x, -corner.y);
  cairo_set_line_cap(_context, CAIRO_LINE_CAP_ROUND);
  cairo_set_line_join(_context, CAIRO_LINE_JOIN_ROUND);
}

Paper::~Paper() {
  cairo_destroy(_context);
  cairo_surface_destroy(_surface);
}

void Paper::Within(const cairo_matrix_t& place, const std::function<void()>& draw) {
  cairo_save(_context);
  cairo_transform(_context, &place);
  draw();
  cairo_restore(_context);
}

void Paper::Clipped(const Path& path, const std::function<void()>& draw) {
  cairo_save(_context);
  path.Trace(_context);
  cairo_clip(_context);
  draw();
  cairo_restore(_context);
}

void Paper::Fill(const Path& path, Colour colour, double opacity) {
  path.Trace(_context);
  cairo_set_source_rgba(_context, colour.red, colour.green, colour.blue, opacity);
  cairo_fill(_context);
}

void Paper::Fold(const Path& path, Colour left, Colour right, double foldAt, double opacity) {
  cairo_matrix_t matrix;
  cairo_get_matrix(_context, &matrix);
  // The light comes from the left. So the left colour stays on the left when the drawing is mirrored.
  if (matrix.xx * matrix.yy < matrix.xy * matrix.yx) std::swap(left, right);
  // The two colours mix within one pixel. Otherwise a slanted fold would look like stairs.
  const double halfPixel = .5 / std::hypot(matrix.xx, matrix.yx);
  // Past its ends, the gradient goes on in the end colours, so this narrow strip colours the whole
  // shape. At 2 pixels for each unit, it is .5 units wide.
  cairo_pattern_t* fold = cairo_pattern_create_linear(foldAt - halfPixel, 0, foldAt + halfPixel, 0);
  cairo_pattern_add_color_stop_rgba(fold, 0, left.red, left.green, left.blue, opacity);
  cairo_pattern_add_color_stop_rgba(fold, 1, right.red, right.green, right.blue, opacity);
  path.Trace(_context);
  cairo_set_source(_context, fold);
  cairo_fill(_context);
  cairo_pattern_destroy(fold);
}

void Paper::Line(const Path& path, Colour colour, double width, double opacity, Point dash) {
  path.Trace(_context);
  cairo_set_source_rgba(_context, colour.red, colour.green, colour.blue, opacity);
  cairo_set_line_width(_context, width);
  const double lengths[] = {dash.x, dash.y};
  // The line starts with half a gap: for {4, 2}, the offset is -1. Round caps lengthen each stitch
  // by the line's width and narrow the gaps as much.
  cairo_set_dash(_context, lengths, dash.x > 0 ? 2 : 0, dash.x > 0 ? -dash.y / 2 : 0);
  cairo_stroke(_context);
  cairo_set_dash(_context, nullptr, 0, 0);
}

// Draws the shape small into a mask, blurs it and lays it enlarged on the picture. The shadow's
// lengths follow _scale and not the current matrix, so they stay the same when Within shrinks the
// shape.
void Paper::Cast(const Shadow& shadow, const Box& bounds, const std::function<void()>& draw) {
  cairo_matrix_t matrix;
  cairo_get_matrix(_context, &matrix);
  // At scale 1, a blur of 9 shrinks the mask to 2.45 / 9 = .27 of its size. A blur below 2.45
  // pixels keeps the full size.
  const double smaller = std::min(1., kBlurOfMeans / (shadow.blur * _scale));
  const double margin = 3 * shadow.blur * _scale;
  Box area = Moved(bounds, matrix);
  // The margin is added after the cut at the picture's edges, so that shapes just outside still
  // count and the blur has room to fade out.
  area = {std::max(area.left, 0.) - margin, std::max(area.top, 0.) - margin,
          std::min(area.right, double(_width)) + margin, std::min(area.bottom, double(_height)) + margin};
  const int width = int(std::ceil((area.right - area.left) * smaller));
  const int height = int(std::ceil((area.bottom - area.top) * smaller));
  if (width < 1 || height < 1) return;

  cairo_surface_t* mask = cairo_image_surface_create(CAIRO_FORMAT_A8, width, height);
  // From here, the paper's own methods draw into the mask, which keeps only opacity and no colour.
  cairo_t* picture = std::exchange(_context, cairo_create(mask));
  cairo_scale(_context, smaller, smaller);
  cairo_translate(_context, -area.left, -area.top);
  cairo_transform(_context, &matrix);
  cairo_set_line_cap(_context, CAIRO_LINE_CAP_ROUND);
  draw();
  cairo_destroy(std::exchange(_context, picture));
  Blur(mask);

  cairo_save(_context);
  // The mask already lies in pixels of the picture, so the current matrix must not apply again.
  // The clip stays in force.
  cairo_identity_matrix(_context);
  cairo_translate(_context, area.left, area.top + shadow.down * _scale);
  cairo_scale(_context, 1 / smaller, 1 / smaller);
  cairo_set_source_rgba(_context, kShadowInk.red, kShadowInk.green, kShadowInk.blue, shadow.strength);
  if (shadow.onDrawn) cairo_set_operator(_context, CAIRO_OPERATOR_ATOP);
  cairo_mask_surface(_context, mask, 0, 0);
  cairo_restore(_context);
  cairo_surface_destroy(mask);
}

void Paper::Put(const Paper& picture, Point corner, double width) {
  cairo_surface_flush(picture._surface);
  cairo_save(_context);
  cairo_translate(_context, corner.x, corner.y);
  cairo_scale(_context, width / picture._width, width / picture._width);
  cairo_set_source_surface(_context, picture._surface, 0, 0);
  cairo_paint(_context);
  cairo_restore(_context);
}

bool Paper::Shows(const Box& bounds) const {
  cairo_matrix_t matrix;
  cairo_get_matrix(_context, &matrix);
  return Moved(bounds, matrix).Meets({-20, -20, _width + 20., _height + 20.});
}

// The pointer is good only while the paper exists, and y has to be from 0 to height() - 1.
uint32_t* Paper::Row(int y) {
  cairo_surface_flush(_surface);
  return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(_surface) +
                                     y * cairo_image_surface_get_stride(_surface));
}

// Meant for clear paper, as cairo leaves the top byte of an opaque picture undefined. An alpha of
// 2 or less counts as clear.
Box Paper::Seen() const {
  cairo_surface_flush(_surface);
  Box seen;
  for (int y = 0; y < _height; y++) {
    const auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(_surface) +
                                                        y * cairo_image_surface_get_stride(_surface));
    for (int x = 0; x < _width; x++) {
      if (row[x] >> 24 > 2) seen.Add(Box{double(x), double(y), x + 1., y + 1.});
    }
  }
  return seen;
}

// The edges of the part are cut down to whole pixels. The part has to lie inside the picture,
// because ToPixbuf reads the pixels directly.
void Paper::Save(const std::filesystem::path& file, const Box& part) const {
  const int left = int(part.left), top = int(part.top);
  const int width = int(part.right) - left, height = int(part.bottom) - top;
  std::filesystem::create_directories(file.parent_path());
  if (file.extension() == ".jpg") {
    GdkPixbuf* image = ToPixbuf(_surface, left, top, width, height);
    SaveJpeg(image, file);
    g_object_unref(image);
    return;
  }
  cairo_surface_t* cut = cairo_surface_create_for_rectangle(_surface, left, top, width, height);
  cairo_surface_t* image = cairo_image_surface_create(cairo_image_surface_get_format(_surface), width, height);
  cairo_t* context = cairo_create(image);
  cairo_set_operator(context, CAIRO_OPERATOR_SOURCE);
  cairo_set_source_surface(context, cut, 0, 0);
  cairo_paint(context);
  cairo_destroy(context);
  const cairo_status_t status = cairo_surface_write_to_png(image, file.c_str());
  cairo_surface_destroy(image);
  cairo_surface_destroy(cut);
  // Thrown only now, after both surfaces are freed.
  if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}

// Stretches the whole picture to the given size, so keeping the proportions is up to the caller.
// Unlike Save, it makes no folder, so the folder has to exist already.
void Paper::SaveSmall(const std::filesystem::path& file, int width, int height) const {
  GdkPixbuf* image = ToPixbuf(_surface, 0, 0, _width, _height);
  GdkPixbuf* small = gdk_pixbuf_scale_simple(image, width, height, GDK_INTERP_BILINEAR);
  SaveJpeg(small, file);
  g_object_unref(small);
  g_object_unref(image);
}
