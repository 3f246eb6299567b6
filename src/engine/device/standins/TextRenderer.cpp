// Draws texts with the fonts of the system, for names with letters that the game's own fonts lack. The app says where
// each text goes in one picture, and then gets this picture.

#include <pango/pangocairo.h>

#include "engine/core/Encoding.h"
#include "engine/device/Phone.h"

namespace engine {

namespace {

const std::string kPackage = "com.kestrine.zavnativeandroidutils.";

struct FreeObject {
  void operator()(void* object) const { g_object_unref(object); }
};
using Layout = std::unique_ptr<PangoLayout, FreeObject>;

// The sizes of the texts, by which the app chooses their places in the picture.
struct Sizes : JavaObject::Instance {
  Sizes() : Instance(kPackage + "ZORTextDimensions") {}
  std::vector<float> widths, heights;
};

// The finished picture with the place of each text.
struct Atlas : JavaObject::Instance {
  Atlas() : Instance(kPackage + "ZORTextAtlas") {}
  int32_t width = 0, height = 0;
  std::vector<int32_t> colors;
  std::vector<float> x, y, widths, heights;
};

Layout LayOut(const std::string& text, float size, float mostWidth) {
  const std::unique_ptr<PangoContext, FreeObject> context(
      pango_font_map_create_context(pango_cairo_font_map_get_default()));
  Layout layout(pango_layout_new(context.get()));
  PangoFontDescription* font = pango_font_description_from_string("Noto Sans");
  pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
  pango_layout_set_font_description(layout.get(), font);
  pango_font_description_free(font);
  pango_layout_set_text(layout.get(), text.data(), static_cast<int>(text.size()));
  pango_layout_set_single_paragraph_mode(layout.get(), true);
  if (mostWidth > 0) {
    pango_layout_set_width(layout.get(), static_cast<int>(mostWidth * PANGO_SCALE));
    pango_layout_set_ellipsize(layout.get(), PANGO_ELLIPSIZE_END);
  }
  return layout;
}

// Turns a pixel of Cairo, whose colours are multiplied by their opacity, into a plain colour.
int32_t ToPhoneColor(uint32_t pixel) {
  const uint32_t alpha = pixel >> 24;
  if (alpha == 0) return 0;
  const auto channel = [&](int shift) {
    return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
  };
  return static_cast<int32_t>(alpha << 24 | channel(16) | channel(8) | channel(0));
}

void Draw(const std::vector<Layout>& layouts, uint32_t color, Atlas& atlas) {
  std::vector<uint32_t> pixels(static_cast<size_t>(atlas.width) * static_cast<size_t>(atlas.height));
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data()), CAIRO_FORMAT_ARGB32, atlas.width, atlas.height, atlas.width * 4);
  cairo_t* painter = cairo_create(surface);
  const auto part = [color](int shift) { return (color >> shift & 255) / 255.0; };
  cairo_set_source_rgba(painter, part(16), part(8), part(0), part(24));
  for (size_t i = 0; i < layouts.size(); ++i) {
    // Places count from the bottom of the picture, while Cairo counts from the top. A text that runs from right to left
    // lies at the far end of its layout, so text.x moves it back.
    PangoRectangle text;
    pango_layout_get_pixel_extents(layouts[i].get(), nullptr, &text);
    cairo_move_to(painter, atlas.x[i] - static_cast<float>(text.x),
                  static_cast<float>(atlas.height) - atlas.y[i] - atlas.heights[i]);
    pango_cairo_show_layout(painter, layouts[i].get());
  }
  cairo_destroy(painter);
  cairo_surface_destroy(surface);
  atlas.colors.resize(pixels.size());
  std::transform(pixels.begin(), pixels.end(), atlas.colors.begin(), ToPhoneColor);
}

JavaValue RenderText(const JavaCall& call) {
  const auto size = call.Argument<float>(1), mostWidth = call.Argument<float>(2);
  const auto listener = call.Argument<std::shared_ptr<JavaProxy>>(3);
  const auto sizes = std::make_shared<Sizes>();
  std::vector<Layout> layouts;
  for (const std::string& encoded : call.Argument<std::vector<std::string>>(0)) {
    std::string text;
    FromBase64(encoded, text);
    layouts.push_back(LayOut(text, size, mostWidth));
    int width = 0, height = 0;
    pango_layout_get_pixel_size(layouts.back().get(), &width, &height);
    sizes->widths.push_back(static_cast<float>(width));
    sizes->heights.push_back(static_cast<float>(height));
  }

  const auto packing = listener->Invoke("PackRectangles", {JavaObject(sizes)}).As<std::shared_ptr<JavaProxy>>();
  const auto atlas = std::make_shared<Atlas>();
  atlas->width = packing->Invoke("GetWidth", {}).As<int32_t>();
  atlas->height = packing->Invoke("GetHeight", {}).As<int32_t>();
  atlas->x = packing->Invoke("GetPackedTextureX", {}).As<std::vector<float>>();
  atlas->y = packing->Invoke("GetPackedTextureY", {}).As<std::vector<float>>();
  atlas->widths = sizes->widths;
  atlas->heights = sizes->heights;
  if (atlas->x.size() != layouts.size() || atlas->y.size() != layouts.size())
    throw JavaError("Not every text was packed");
  Draw(layouts, static_cast<uint32_t>(call.Argument<int32_t>(4)), *atlas);
  listener->Invoke("OnNativeTextRendered", {JavaObject(atlas)});
  return nullptr;
}

template <class Owner, class T>
Phone::Entry Getter(const char* name, T Owner::*field) {
  return {name, [field](const JavaCall& call) { return call.Own<Owner>().*field; }};
}

const bool kKnowsRenderer = Phone::Register(kPackage + "ZORTextRenderer", {{"RenderText", RenderText}});
const bool kKnowsSizes =
    Phone::Register(Sizes().className, {Getter("GetPackedX", &Sizes::widths), Getter("GetPackedY", &Sizes::heights)});
const bool kKnowsAtlas = Phone::Register(
    Atlas().className,
    {Getter("GetAtlasWidth", &Atlas::width), Getter("GetAtlasHeight", &Atlas::height),
     Getter("GetAtlasColors", &Atlas::colors), Getter("GetPackedX", &Atlas::x), Getter("GetPackedY", &Atlas::y),
     Getter("GetPackedWidths", &Atlas::widths), Getter("GetPackedHeights", &Atlas::heights)});

}  // namespace

}  // namespace engine
