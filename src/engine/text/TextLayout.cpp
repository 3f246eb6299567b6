#include "engine/text/TextLayout.h"

#include <pango/pangocairo.h>
#include <unicode/brkiter.h>
#include <unicode/locid.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <glm/common.hpp>
#include <numeric>
#include <utility>

#include "engine/core/Text.h"
#include "engine/render/Sprite.h"
#include "engine/text/Font.h"
#include "engine/text/TextAtlas.h"

namespace engine {

namespace {

constexpr float kUnderlinePlace = 0.12f;  // distance below the base line, as a share of the font size
constexpr float kStrikePlace = -0.27f;
constexpr float kLineThickness = 0.06f;

// Pango looks through all fonts for each new size, which takes milliseconds. So all text is laid out in this size, and
// scaled when it is drawn.
constexpr float kLaidSize = 100.0f;

PangoContext* Context() {
  static PangoContext* context = [] {
    PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    // Turns off hinting, so that letters stand at the same places at any size. One layout then serves every screen.
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(made, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(made, FALSE);
    return made;
  }();
  return context;
}

// A typeface with its fallbacks, and the height of its letters as shares of the font size.
struct Face {
  std::string family;
  int weight;
  uint32_t version;
  std::string families;
  float ascent, descent;
};

const Face& FaceOf(const Ref<Font>& font) {
  static std::vector<std::unique_ptr<Face>> faces;
  const std::string family = font ? font->family() : "Inter";
  const int weight = font ? font->weight() : 400;
  const uint32_t version = Font::fallbacksVersion();
  for (const std::unique_ptr<Face>& face : faces) {
    if (face->version == version && face->weight == weight && face->family == family) return *face;
  }
  auto face = std::make_unique<Face>(Face{family, weight, version, family, 0.0f, 0.0f});
  for (const Ref<Font>& fallback : Font::fallbacks()) {
    if (fallback) face->families += "," + fallback->family();
  }
  // Describes the font exactly as texts will do later, so that Pango looks for it only once.
  PangoFontDescription* description = pango_font_description_new();
  pango_font_description_set_family_static(description, face->families.c_str());
  pango_font_description_set_weight(description, static_cast<PangoWeight>(weight));
  pango_font_description_set_style(description, PANGO_STYLE_NORMAL);
  constexpr float kSize = kLaidSize * PANGO_SCALE;
  pango_font_description_set_absolute_size(description, kSize);
  PangoFontMetrics* metrics = pango_context_get_metrics(Context(), description, nullptr);
  face->ascent = static_cast<float>(pango_font_metrics_get_ascent(metrics)) / kSize;
  face->descent = static_cast<float>(pango_font_metrics_get_descent(metrics)) / kSize;
  pango_font_metrics_unref(metrics);
  pango_font_description_free(description);
  std::erase_if(faces, [version](const std::unique_ptr<Face>& old) { return old->version != version; });
  faces.push_back(std::move(face));
  return *faces.back();
}

// Languages in which Pango would end lines within words. FindPhrases finds what has to stay together.
enum class Writing { Other, Japanese, Korean, Chinese };

Writing WritingOf(std::string_view text) {
  Writing found = Writing::Other;
  const auto size = static_cast<int32_t>(text.size());
  for (int32_t at = 0; at < size;) {
    UChar32 letter = 0;
    U8_NEXT(text.data(), at, size, letter);
    if (letter >= 0x3041 && letter <= 0x30FF) return Writing::Japanese;
    if (letter >= 0xAC00 && letter <= 0xD7A3) return Writing::Korean;
    if (letter >= 0x4E00 && letter <= 0x9FFF) found = Writing::Chinese;
  }
  return found;
}

// Finds the ends of phrases in Japanese, and of words in Chinese.
icu::BreakIterator* BreaksOf(Writing writing) {
  UErrorCode status = U_ZERO_ERROR;
  if (writing == Writing::Japanese) {
    static const std::unique_ptr<icu::BreakIterator> phrases(
        icu::BreakIterator::createLineInstance(icu::Locale("ja@lw=phrase"), status));
    return phrases.get();
  }
  static const std::unique_ptr<icu::BreakIterator> words(
      icu::BreakIterator::createWordInstance(icu::Locale::getChinese(), status));
  return words.get();
}

Rect Join(const Rect& a, const Rect& b) {
  if (a.width <= 0.0f) return b;
  if (b.width <= 0.0f) return a;
  return Rect::FromCorners(glm::min(a.min(), b.min()), glm::max(a.max(), b.max()));
}

bool HasUnderlay(const Ref<TextMaterial>& material) {
  return material && material->underlayColor.a > 0.0f;
}

bool HasOutline(const Ref<TextMaterial>& material) {
  return material && material->outlineColor.a > 0.0f && material->outlineWidth > 0.0f;
}

// How far outline and shadow reach beyond the letters, in font sizes: left, top, right, bottom.
glm::vec4 ReachOf(const Ref<TextMaterial>& material) {
  glm::vec4 reach(0.0f);
  const float line = HasOutline(material) ? material->outlineWidth : 0.0f;
  reach = glm::vec4(line);
  if (HasUnderlay(material)) {
    const glm::vec2 offset = material->underlayOffset;
    const float soft = line + material->underlaySoftness;
    reach = glm::max(reach, glm::vec4(soft - offset.x, soft + offset.y, soft + offset.x, soft - offset.y));
  }
  return reach;
}

template <class Visit>
void EachGlyphItem(PangoLayoutLine* line, Visit visit) {
  int x = 0;
  for (GSList* at = line->runs; at; at = at->next) {
    auto* item = static_cast<PangoGlyphItem*>(at->data);
    x += item->start_x_offset;
    visit(*item, x);
    x += pango_glyph_string_get_width(item->glyphs) + item->end_x_offset;
  }
}

void SetColor(cairo_t* cairo, const Color& color) {
  cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a);
}

void DrawLetters(cairo_t* cairo, PangoGlyphItem& item, float scale) {
  cairo_save(cairo);
  cairo_scale(cairo, scale, scale);
  pango_cairo_show_glyph_string(cairo, item.item->analysis.font, item.glyphs);
  cairo_restore(cairo);
}

// Draws a line round the letters. Half of its thickness lies under them.
void DrawOutline(cairo_t* cairo, PangoGlyphItem& item, float scale, float width) {
  cairo_save(cairo);
  cairo_scale(cairo, scale, scale);
  pango_cairo_glyph_string_path(cairo, item.item->analysis.font, item.glyphs);
  cairo_restore(cairo);
  cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_width(cairo, 2.0 * width);
  cairo_stroke(cairo);
}

// Replaces each pixel by the mean of its neighbours, along rows and then along columns. Doing so three times looks like
// a soft round blur.
void Blur(TextPixels& shape, int radius) {
  std::vector<uint8_t> line(static_cast<size_t>(std::max(shape.width, shape.height)));
  const auto run = [&](uint8_t* first, int count, int step) {
    for (int i = 0; i < count; ++i) line[static_cast<size_t>(i)] = first[i * step];
    const auto at = [&](int i) { return i < 0 || i >= count ? 0 : line[static_cast<size_t>(i)]; };
    int sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
      first[i * step] = static_cast<uint8_t>(sum / (2 * radius + 1));
      sum += at(i + radius + 1) - at(i - radius);
    }
  };
  for (int round = 0; round < 3; ++round) {
    for (int y = 0; y < shape.height; ++y) run(shape.bytes.data() + y * shape.width, shape.width, 1);
    for (int x = 0; x < shape.width; ++x) run(shape.bytes.data() + x, shape.height, shape.width);
  }
}

constexpr std::u32string_view kPunctuation = U"、。！？：…";

// Whether no line may begin with this piece of Japanese text: the end of a verb, a particle, or the last single letter
// of a sentence.
bool ContinuesPhrase(std::string_view piece) {
  int letters = 0;
  bool isSyllables = true, isLast = false;
  for (size_t at = 0; at < piece.size();) {
    const char32_t letter = NextCharacter(piece, at);
    isLast = letter == U'\n' || kPunctuation.find(letter) != std::u32string_view::npos;
    if (isLast) continue;
    ++letters;
    isSyllables = isSyllables && letter >= U'ぁ' && letter <= U'ゟ';
  }
  return isSyllables || (letters == 1 && isLast);
}

bool EndsClause(std::string_view text) {
  const auto ends = [text](std::string_view mark) { return text.ends_with(mark); };
  return text.empty() || ends(" ") || ends("\n") || ends("、") || ends("。") || ends("！") || ends("？") ||
         ends("：") || ends("…") || ends("」");
}

}  // namespace

void TextLayout::LookForFonts() {
  Context();
}

TextLayout::TextLayout() : _layout(pango_layout_new(Context())) {}

TextLayout::~TextLayout() {
  g_object_unref(_layout);
}

float TextLayout::FromPango(int length) const {
  return static_cast<float>(length) / PANGO_SCALE * _scale;
}

int TextLayout::ToPango(float length) const {
  return static_cast<int>(std::lround(length / _scale * PANGO_SCALE));
}

float TextLayout::SizeOf(const RichText::Run& run) const {
  // Limits the size, since texts may come from servers, and huge letters would take gigabytes.
  constexpr float kMostTimes = 10.0f;
  const float size = (run.size > 0.0f ? run.size : _fontSize) * run.scale;
  return std::clamp(size, _fontSize / kMostTimes, _fontSize * kMostTimes);
}

Ref<TextMaterial> TextLayout::MaterialOf(const RichText::Run& run) const {
  return run.material ? *run.material : _material;
}

void TextLayout::FindPhrases() {
  constexpr uint32_t kMostBytes = 33;  // longer phrases may not fit into a line, so they may break anywhere
  if (_textOfPhrases == _text.text) return;
  _textOfPhrases = _text.text;
  _phrases.clear();
  const Writing writing = WritingOf(_text.text);
  if (writing == Writing::Other) return;
  const auto add = [this](size_t start, size_t end) {
    if (end > start && end - start <= kMostBytes) _phrases.emplace_back(start, end);
  };
  if (writing == Writing::Korean) {  // Korean has spaces, but Pango would end lines at any letter
    for (size_t start = 0; start < _text.text.size();) {
      const size_t end = std::min(_text.text.find_first_of(" \n", start), _text.text.size() - 1) + 1;
      add(start, end);
      start = end;
    }
    return;
  }
  UErrorCode status = U_ZERO_ERROR;
  icu::BreakIterator* breaks = BreaksOf(writing);
  UText* text = utext_openUTF8(nullptr, _text.text.data(), static_cast<int64_t>(_text.text.size()), &status);
  if (breaks && U_SUCCESS(status)) {
    breaks->setText(text, status);
    const std::string_view all = _text.text;
    size_t phrase = 0, start = 0;
    for (int next = breaks->next(); next != icu::BreakIterator::DONE; next = breaks->next()) {
      const auto end = static_cast<size_t>(next);
      const std::string_view before = all.substr(0, start);
      const bool isUnit = !before.empty() && std::isdigit(static_cast<unsigned char>(before.back()));
      if (EndsClause(before) || end - phrase > kMostBytes ||
          (!isUnit && !ContinuesPhrase(all.substr(start, end - start)))) {
        add(phrase, start);
        phrase = start;
      }
      start = end;
    }
    add(phrase, start);
  }
  utext_close(text);
}

void TextLayout::SetAttributes(const TextSpec& spec) {
  const Face& face = FaceOf(spec.font);
  PangoAttrList* attributes = pango_attr_list_new();
  PangoFontDescription* description = pango_font_description_new();
  pango_font_description_set_family_static(description, face.families.c_str());
  const auto add = [attributes](PangoAttribute* attribute, uint32_t start, uint32_t end) {
    attribute->start_index = start;
    attribute->end_index = end;
    pango_attr_list_insert(attributes, attribute);
  };
  const float spacing = spec.characterSpacing + (spec.font ? spec.font->characterSpacing() : 0.0f);
  for (size_t i = 0; i < _text.runs.size(); ++i) {
    const RichText::Run& run = _text.runs[i];
    const uint32_t end = i + 1 < _text.runs.size() ? _text.runs[i + 1].start : PANGO_ATTR_INDEX_TO_TEXT_END;
    const TextStyle style = run.style | spec.style;
    const float size = SizeOf(run);
    const int weight = Has(style, TextStyle::Bold) ? std::max(700, face.weight) : face.weight;
    pango_font_description_set_weight(description, static_cast<PangoWeight>(weight));
    pango_font_description_set_style(description,
                                     Has(style, TextStyle::Italic) ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    pango_font_description_set_absolute_size(description, ToPango(size));
    // Sets the font of each run, even if it's the same as before. This keeps the runs apart, so that each can be drawn
    // in its own colour.
    add(pango_attr_font_desc_new(description), run.start, end);
    // Without a fixed line height, higher letters of a fallback font would make Pango leave out the last lines.
    add(pango_attr_line_height_new_absolute(ToPango(size * (face.ascent + face.descent))), run.start, end);
    if (spacing != 0.0f) add(pango_attr_letter_spacing_new(ToPango(spacing * 0.01f * size)), run.start, end);
  }
  if (spec.wrapping) {
    FindPhrases();
    for (const auto& [start, end] : _phrases) add(pango_attr_allow_breaks_new(FALSE), start, end);
  }
  if (spec.font && spec.font->tabularFigures()) {
    add(pango_attr_font_features_new("tnum=1"), 0, PANGO_ATTR_INDEX_TO_TEXT_END);
  }
  for (const RichText::Picture& picture : _text.pictures) {
    const Rect place = PlaceOf(picture, face.ascent);
    const PangoRectangle nothing{0, 0, 0, 0};
    const PangoRectangle room{0, ToPango(place.y), ToPango(place.width * picture.entry.advance), ToPango(place.height)};
    add(pango_attr_shape_new(&nothing, &room), picture.at, picture.at + 3);
  }
  pango_layout_set_attributes(_layout, attributes);
  pango_attr_list_unref(attributes);
  pango_font_description_free(description);
}

void TextLayout::Lay(const TextSpec& spec) {
  _material = spec.material;
  _style = spec.style;
  _fontSize = spec.fontSize;
  _scale = std::max(1.0f, _fontSize) / kLaidSize;
  const bool cuts = spec.overflow == TextOverflow::Ellipsis && spec.room.x >= 0.0f;
  pango_layout_set_text(_layout, _text.text.data(), static_cast<int>(_text.text.size()));
  SetAttributes(spec);
  pango_layout_set_width(_layout, (spec.wrapping || cuts) && spec.room.x >= 0.0f ? ToPango(spec.room.x) : -1);
  pango_layout_set_wrap(_layout, PANGO_WRAP_WORD_CHAR);
  pango_layout_set_ellipsize(_layout, cuts ? PANGO_ELLIPSIZE_END : PANGO_ELLIPSIZE_NONE);
  const bool isHeading = spec.alignment == 0.5f && !cuts && pango_layout_get_width(_layout) > 0;
  if (isHeading) BalanceLines();
  // Pango ends text that is too high with dots. A negative height is a number of lines instead. A quarter of the font
  // size is added, since letters of a fallback font make lines a little higher.
  const bool hasHeight = spec.wrapping && spec.room.y >= 0.0f;
  const float room = spec.room.y + spec.fontSize * 0.25f;
  pango_layout_set_height(_layout, hasHeight ? ToPango(room) : spec.wrapping ? -1000 : -1);
  TakeLines(spec);
}

// Makes the lines as narrow as possible without adding a line, so that the last line isn't a single word.
void TextLayout::BalanceLines() {
  constexpr int kMostLines = 4;  // longer texts are read like a page and stay as they are
  constexpr int kSteps = 6;
  pango_layout_set_height(_layout, -1000);  // also counts lines that don't fit into the room
  const int count = pango_layout_get_line_count(_layout);
  if (count < 2 || count > kMostLines) return;
  // With this setting, a word that is too long makes its line wider instead of being broken.
  pango_layout_set_wrap(_layout, PANGO_WRAP_WORD);
  const int room = pango_layout_get_width(_layout);
  int tooNarrow = 0, enough = room;
  for (int step = 0; step < kSteps; ++step) {
    const int width = std::midpoint(tooNarrow, enough);
    pango_layout_set_width(_layout, width);
    int widest = 0;
    pango_layout_get_size(_layout, &widest, nullptr);
    const bool fits = widest <= width && pango_layout_get_line_count(_layout) == count;
    (fits ? enough : tooNarrow) = width;
  }
  pango_layout_set_width(_layout, enough);
  if (enough == room) pango_layout_set_wrap(_layout, PANGO_WRAP_WORD_CHAR);
}

// Returns the rectangle of a picture within the text. The origin is the point on the base line where the picture
// begins, and y points down.
Rect TextLayout::PlaceOf(const RichText::Picture& picture, float ascent) const {
  const float height = ascent * SizeOf(_text.RunAt(picture.at)) * picture.entry.scale;
  const glm::vec2 pixels = picture.entry.sprite ? picture.entry.sprite->size() : glm::vec2(1.0f);
  const float width = pixels.y > 0.0f ? height * pixels.x / pixels.y : height;
  return {width * (picture.entry.advance - 1.0f) * 0.5f, -height * picture.entry.bearingY, width, height};
}

const RichText::Picture* TextLayout::PictureAt(int byte) const {
  const auto& all = _text.pictures;
  const auto at = std::find_if(all.begin(), all.end(), [byte](const auto& one) { return one.at == uint32_t(byte); });
  return at == all.end() ? nullptr : &*at;
}

void TextLayout::TakeLines(const TextSpec& spec) {
  const Face& face = FaceOf(spec.font);
  _lines.clear();
  _size = glm::vec2(0.0f);
  _isTruncated = pango_layout_is_ellipsized(_layout);
  const int count = pango_layout_get_line_count(_layout);
  for (int i = 0; i < count; ++i) {
    PangoLayoutLine* line = pango_layout_get_line_readonly(_layout, i);
    // The height of a line follows from the label's own font and the largest size in the line, even where a fallback
    // font is used.
    float largest = 0.0f;
    EachGlyphItem(line, [&](PangoGlyphItem& item, int) {
      largest = std::max(largest, SizeOf(_text.RunAt(static_cast<uint32_t>(item.item->offset))));
    });
    if (largest == 0.0f) largest = SizeOf(_text.RunAt(static_cast<uint32_t>(line->start_index)));
    const float top = _size.y + (i > 0 ? spec.lineSpacing * 0.01f * spec.fontSize : 0.0f);
    const float bottom = top + largest * (face.ascent + face.descent);
    if (spec.overflow == TextOverflow::Truncate && spec.room.y >= 0.0f && i > 0 && bottom > spec.room.y + 0.01f) {
      _isTruncated = true;
      break;
    }
    PangoRectangle logical;
    pango_layout_line_get_extents(line, nullptr, &logical);
    _lines.push_back({line, 0.0f, top, top + largest * face.ascent, bottom, FromPango(logical.width)});
    _size = {std::max(_size.x, _lines.back().width), bottom};
  }

  _pictures.clear();
  _drawnBounds = _letterBounds = Rect{};
  _hasOwnColors = false;
  for (Line& line : _lines) {
    line.x = (_size.x - line.width) * spec.alignment;
    MeasureInk(line, face.ascent);
  }
}

void TextLayout::MeasureInk(const Line& line, float ascent) {
  PangoRectangle ink;
  pango_layout_line_get_extents(line.line, &ink, nullptr);
  const Rect letters{line.x + FromPango(ink.x), line.baseline + FromPango(ink.y), FromPango(ink.width),
                     FromPango(ink.height)};
  _letterBounds = Join(_letterBounds, letters);
  EachGlyphItem(line.line, [&](PangoGlyphItem& item, int x) {
    if (const RichText::Picture* picture = PictureAt(item.item->offset)) {
      Rect place = PlaceOf(*picture, ascent);
      place.x += line.x + FromPango(x);
      place.y += line.baseline;
      _pictures.push_back({place, picture});
      _letterBounds = Join(_letterBounds, place);
      return;
    }
    const RichText::Run& run = _text.RunAt(static_cast<uint32_t>(item.item->offset));
    const Ref<TextMaterial> material = MaterialOf(run);
    _hasOwnColors |= run.color.has_value() || HasOutline(material) || HasUnderlay(material);
    const float size = SizeOf(run);
    const glm::vec4 reach = ReachOf(material) * size;
    const glm::vec2 min = letters.min() - glm::vec2(reach), max = letters.max() + glm::vec2(reach.z, reach.w);
    if (letters.width > 0.0f) _drawnBounds = Join(_drawnBounds, Rect::FromCorners(min, max));
    if (Has(run.style | _style, TextStyle::Underline)) {
      _drawnBounds = Join(_drawnBounds, {line.x, line.baseline, line.width, size * (kUnderlinePlace + kLineThickness)});
    }
  });
}

bool TextLayout::HasBrokenWord() const {
  int count = 0;
  const PangoLogAttr* characters = pango_layout_get_log_attrs_readonly(_layout, &count);
  return std::any_of(_lines.begin(), _lines.end(), [&](const Line& line) {
    if (line.line->is_paragraph_start) return false;
    const long first = g_utf8_pointer_to_offset(_text.text.data(), _text.text.data() + line.line->start_index);
    return first < count && !characters[first].is_line_break;
  });
}

// Calls `visit` for each piece of text that has one style. Before the call, the pen is moved to the start of the piece.
template <class Visit>
void TextLayout::EachPiece(cairo_t* pen, const Scale& scale, Visit visit) const {
  for (const Line& line : _lines) {
    const float baseline = std::round(scale.origin.y + line.baseline * scale.pixelsPerUnit);
    EachGlyphItem(line.line, [&](PangoGlyphItem& item, int x) {
      if (PictureAt(item.item->offset)) return;
      cairo_save(pen);
      cairo_translate(pen, scale.origin.x + (line.x + FromPango(x)) * scale.pixelsPerUnit, baseline);
      cairo_scale(pen, scale.pixelsPerUnit, scale.pixelsPerUnit);
      cairo_move_to(pen, 0.0, 0.0);
      visit(item, _text.RunAt(static_cast<uint32_t>(item.item->offset)));
      cairo_restore(pen);
    });
  }
}

// Draws the shadow of all text that has this material.
void TextLayout::DrawUnderlay(cairo_t* cairo, const TextPixels& pixels, const Scale& scale,
                              const Ref<TextMaterial>& material) const {
  TextPixels shape;
  shape.Start(pixels.width, pixels.height, false);
  cairo_surface_t* surface = cairo_image_surface_create_for_data(shape.bytes.data(), CAIRO_FORMAT_A8, shape.width,
                                                                 shape.height, shape.stride());
  cairo_t* pen = cairo_create(surface);
  float softness = 0.0f;
  EachPiece(pen, scale, [&](PangoGlyphItem& item, const RichText::Run& run) {
    if (MaterialOf(run) != material) return;
    const float size = SizeOf(run);
    cairo_translate(pen, material->underlayOffset.x * size, -material->underlayOffset.y * size);
    if (HasOutline(material)) DrawOutline(pen, item, _scale, material->outlineWidth * size);
    cairo_move_to(pen, 0.0, 0.0);
    DrawLetters(pen, item, _scale);
    softness = std::max(softness, material->underlaySoftness * size * scale.pixelsPerUnit);
  });
  cairo_destroy(pen);
  cairo_surface_flush(surface);
  const int radius = static_cast<int>(std::lround(softness / 3.0f));
  if (radius > 0) Blur(shape, radius);
  cairo_surface_mark_dirty(surface);
  SetColor(cairo, material->underlayColor);
  cairo_mask_surface(cairo, surface, 0.0, 0.0);
  cairo_surface_destroy(surface);
}

void TextLayout::Draw(TextPixels& pixels, glm::vec2 origin, float pixelsPerUnit, const Color& color) const {
  const Scale scale{origin, pixelsPerUnit};
  cairo_surface_t* surface =
      cairo_image_surface_create_for_data(pixels.bytes.data(), pixels.hasColors ? CAIRO_FORMAT_ARGB32 : CAIRO_FORMAT_A8,
                                          pixels.width, pixels.height, pixels.stride());
  cairo_t* cairo = cairo_create(surface);

  std::vector<Ref<TextMaterial>> materials;
  for (const RichText::Run& run : _text.runs) {
    const Ref<TextMaterial> material = MaterialOf(run);
    if (!material || std::find(materials.begin(), materials.end(), material) != materials.end()) continue;
    materials.push_back(material);
    if (HasUnderlay(material)) DrawUnderlay(cairo, pixels, scale, material);
  }
  if (!materials.empty()) {
    EachPiece(cairo, scale, [&](PangoGlyphItem& item, const RichText::Run& run) {
      const Ref<TextMaterial> material = MaterialOf(run);
      if (!HasOutline(material)) return;
      SetColor(cairo, material->outlineColor);
      DrawOutline(cairo, item, _scale, material->outlineWidth * SizeOf(run));
    });
  }
  EachPiece(cairo, scale, [&](PangoGlyphItem& item, const RichText::Run& run) {
    SetColor(cairo, run.color.value_or(color));
    DrawLetters(cairo, item, _scale);
    const TextStyle style = run.style | _style;
    const float length = FromPango(pango_glyph_string_get_width(item.glyphs));
    const float size = SizeOf(run);
    for (const auto& [mark, place] :
         {std::pair(TextStyle::Underline, kUnderlinePlace), std::pair(TextStyle::Strikethrough, kStrikePlace)}) {
      if (!Has(style, mark)) continue;
      cairo_rectangle(cairo, 0.0, place * size, length, kLineThickness * size);
      cairo_fill(cairo);
    }
  });
  cairo_destroy(cairo);
  cairo_surface_destroy(surface);
}

const TextLayout::Line* TextLayout::LineAt(float y) const {
  if (_lines.empty()) return nullptr;
  const auto below = std::find_if(_lines.begin(), _lines.end(), [y](const Line& line) { return y < line.bottom; });
  return below == _lines.end() ? &_lines.back() : &*below;
}

int TextLayout::LinkAt(glm::vec2 point) const {
  const Line* line = LineAt(point.y);
  if (!line || point.y < line->top || point.y >= line->bottom) return -1;
  int byte = 0, trailing = 0;
  if (!pango_layout_line_x_to_index(line->line, ToPango(point.x - line->x), &byte, &trailing)) return -1;
  return _text.RunAt(static_cast<uint32_t>(byte)).link;
}

int TextLayout::ByteAt(glm::vec2 point) const {
  const Line* line = LineAt(point.y);
  if (!line) return 0;
  int byte = 0, trailing = 0;
  pango_layout_line_x_to_index(line->line, ToPango(point.x - line->x), &byte, &trailing);
  const char* place = _text.text.data() + byte;
  for (; trailing > 0 && *place; --trailing) place = g_utf8_next_char(place);
  return static_cast<int>(place - _text.text.data());
}

Rect TextLayout::CaretAt(int byte) const {
  if (_lines.empty()) return {};
  const Line* line = &_lines.front();
  for (const Line& next : _lines) {
    if (next.line->start_index <= byte) line = &next;
  }
  int x = 0;
  pango_layout_line_index_to_x(line->line, byte, FALSE, &x);
  return {line->x + FromPango(x), line->top, 0.0f, line->bottom - line->top};
}

}  // namespace engine
