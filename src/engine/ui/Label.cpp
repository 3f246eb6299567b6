#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/core/Text.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"
#include "engine/text/SpriteSet.h"
#include "engine/text/TextAtlas.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextMaterial.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicMesh.h"
#include "engine/ui/Palette.h"
#include "engine/ui/ScreenSpace.h"

namespace engine {

ENGINE_COMPONENT(Label)

namespace {

constexpr int kEdge = TextAtlas::kEdge;
constexpr int kBorder = 1 + kEdge;  // clear pixels round a text's picture, so that its edges stay soft
// In pixels. A larger text is drawn in several pieces.
constexpr int kPieceWidth = 2048;
constexpr int kPieceHeight = 1024;
// A text that would break a word even at its smallest size may shrink further, to this share of that size.
constexpr float kLeastShare = 0.6f;

}  // namespace

struct Label::Lines {
  TextLayout layout;
  bool isParsed = false;
  bool isLaid = false;
  glm::vec2 room{0.0f};  // room for which the text was laid out
  float fontSize = 0.0f;
  uint32_t fallbacks = 0;
  uint32_t palette = Palette::version();

  // Sizes that were measured for layouts, kept until the text changes. `other` measures them, since `layout` holds the
  // lines that are shown.
  std::unique_ptr<TextLayout> other;
  glm::vec2 oneLine{-1.0f};
  float wrappedWidth = -1.0f;
  glm::vec2 wrapped{0.0f};

  struct Piece {
    TextAtlas::Room room;
    Rect place;  // measured from the upper left corner of the lines, with y pointing down
  };
  std::vector<Piece> pieces;
  bool isDrawn = false;
  float drawnAt = 0.0f;
  bool hasOwnColors = false;
  Color color;  // the label's colour when the text was last drawn
  size_t fingerprint = 0;
};

Label::Label() : _lines(std::make_unique<Lines>()) {
  DrawInPixels();
}

Label::~Label() = default;

void Label::text(std::string text) {
  if (_text == text) return;
  _text = std::move(text);
  MarkChanged();
}

void Label::MarkChanged() {
  _lines->isParsed = _lines->isLaid = _lines->isDrawn = false;
  _lines->oneLine = glm::vec2(-1.0f);
  _lines->wrappedWidth = -1.0f;
  Redraw();
  if (!isActiveAndEnabled()) return;
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

glm::vec2 Label::Room() const {
  const glm::vec2 size = rectTransform()->size();
  return glm::max(glm::vec2(0.0f), size - glm::vec2(_margins.x + _margins.z, _margins.y + _margins.w));
}

void Label::Lay(TextLayout& layout, glm::vec2 room, float fontSize) const {
  layout.Lay({.font = _font ? _font : Font::standard(),
              .material = _textMaterial,
              .style = _style,
              .fontSize = fontSize,
              .characterSpacing = _characterSpacing,
              .lineSpacing = _lineSpacing,
              .alignment = SharesOf(_alignment).x,
              .wrapping = _wrapping,
              .overflow = _overflow,
              .room = room});
}

// Finds the largest size at which the text fits, and lays it out in this size.
float Label::FindFontSize(TextLayout& layout, glm::vec2 room) const {
  const auto fits = [&](float size) {
    Lay(layout, {room.x, -1.0f}, size);
    return layout.size().x <= room.x + 0.5f && layout.size().y <= room.y + 0.5f && !layout.HasBrokenWord();
  };
  if (fits(_maxFontSize)) return _maxFontSize;
  // Tries only whole font sizes, so that texts of similar length get the same size.
  const auto findBetween = [&](float low, float high) {
    while (high - low > 1.0f) {
      const float middle = std::floor((low + high) * 0.5f);
      if (middle <= low) break;
      (fits(middle) ? low : high) = middle;
    }
    Lay(layout, room, low);
    return low;
  };
  const float size = findBetween(_minFontSize, _maxFontSize);
  return layout.HasBrokenWord() ? findBetween(_minFontSize * kLeastShare, _minFontSize) : size;
}

void Label::ParseText() const {
  Lines& lines = *_lines;
  if (std::exchange(lines.isParsed, true)) return;
  const std::string upperCase = Has(_style, TextStyle::UpperCase) ? RichText::ToUpperCase(_text) : std::string();
  const std::string& text = upperCase.empty() ? _text : upperCase;
  if (_richText) {
    lines.layout.text().Parse(text, _spriteSet);
  } else {
    lines.layout.text().TakePlain(text);
  }
  for (RichText::Run& run : lines.layout.text().runs) {
    if (run.color) run.color = Palette::Shown(*run.color);
  }
  for (RichText::Picture& picture : lines.layout.text().pictures) picture.color = Palette::Shown(picture.color);
}

const TextLayout& Label::Laid() const {
  Lines& lines = *_lines;
  const glm::vec2 room = Room();
  if (lines.fallbacks != Font::fallbacksVersion()) lines.isLaid = lines.isDrawn = false;
  lines.fallbacks = Font::fallbacksVersion();
  if (lines.palette != Palette::version()) lines.isParsed = lines.isLaid = lines.isDrawn = false;
  lines.palette = Palette::version();
  if (lines.isLaid && lines.room == room) return lines.layout;
  ParseText();
  // Lines that would stay the same aren't laid out and drawn again.
  const bool isFree = !_autoSize && _overflow == TextOverflow::Overflow;
  // True if the text was laid out as one line, and this line fits into the new room.
  const bool stillFits = lines.room.x < 0.0f && lines.layout.size().x <= room.x;
  if (!lines.isLaid || !isFree || (_wrapping && lines.room.x != room.x && !stillFits)) {
    if (_autoSize) {
      lines.fontSize = FindFontSize(lines.layout, room);
    } else {
      Lay(lines.layout, room, lines.fontSize = _fontSize);
    }
    lines.isDrawn = false;
    lines.room = room;
  } else if (!stillFits) {
    lines.room = room;
  }
  lines.isLaid = true;
  return lines.layout;
}

float Label::fontSize() const {
  if (!_autoSize || !rectTransform()) return _fontSize;
  Laid();
  return _lines->fontSize;
}

glm::vec2 Label::GetPreferredSize(float width) const {
  Lines& lines = *_lines;
  const bool isOneLine = width < 0.0f || !_wrapping;
  if (isOneLine && lines.oneLine.x >= 0.0f) return lines.oneLine;
  if (!isOneLine && lines.oneLine.x >= 0.0f && lines.oneLine.x <= width) return lines.oneLine;
  if (!isOneLine && lines.wrappedWidth == width) return lines.wrapped;
  ParseText();
  const glm::vec2 margins(_margins.x + _margins.z, _margins.y + _margins.w);
  // The layout of a text on one line is also used for drawing, so that the text isn't laid out twice.
  const bool isForDrawing = isOneLine && !lines.isLaid && !_autoSize && _overflow == TextOverflow::Overflow;
  if (!isForDrawing && !lines.other) lines.other = std::make_unique<TextLayout>();
  TextLayout& layout = isForDrawing ? lines.layout : *lines.other;
  if (!isForDrawing) layout.text() = lines.layout.text();
  const glm::vec2 room(isOneLine ? -1.0f : std::max(0.0f, width - margins.x), -1.0f);
  Lay(layout, room, _autoSize ? _maxFontSize : _fontSize);
  // If a word is too long, the whole text gets smaller, and therefore lower.
  if (_autoSize && layout.HasBrokenWord()) FindFontSize(layout, {room.x, std::numeric_limits<float>::max()});
  if (isForDrawing) {
    lines.isLaid = true;
    lines.isDrawn = false;
    lines.room = room;
    lines.fontSize = _fontSize;
  }
  // Rounds the size up, or rounding errors could break a line that just fits.
  const glm::vec2 size = glm::ceil(layout.size() * 8.0f) / 8.0f + margins;
  if (isOneLine) return lines.oneLine = size;
  lines.wrappedWidth = width;
  return lines.wrapped = size;
}

float Label::preferredHeight() const {
  return GetPreferredSize(rectTransform()->size().x).y;
}

int Label::lineCount() const {
  return Laid().lineCount();
}

bool Label::isTruncated() const {
  return Laid().isTruncated();
}

void Label::Measure(Axis axis) {
  if (axis == Axis::Horizontal) {
    preferredWidth();
  } else {
    preferredHeight();
  }
}

LayoutSize Label::layoutSize(Axis axis) const {
  if (axis == Axis::Horizontal) return {0.0f, preferredWidth(), -1.0f};
  return {0.0f, preferredHeight(), -1.0f};
}

glm::vec2 Label::Corner() const {
  const Rect all = rectTransform()->rect();
  const glm::vec2 spare = Room() - Laid().size();
  const glm::vec2 shares = SharesOf(_alignment);
  return {all.x + _margins.x + spare.x * shares.x, all.yMax() - _margins.w - spare.y * shares.y};
}

Rect Label::textBounds() const {
  const Rect letters = Laid().letterBounds();
  const glm::vec2 corner = Corner();
  return {corner.x + letters.x, corner.y - letters.yMax(), letters.width, letters.height};
}

void Label::DrawLetters(const TextLayout& layout) {
  Lines& lines = *_lines;
  lines.isDrawn = true;
  lines.drawnAt = pixelsPerUnit();
  lines.hasOwnColors = layout.hasOwnColors();
  lines.color = shownColor().WithAlpha(1.0f);
  lines.pieces.clear();
  const Rect bounds = layout.drawnBounds();
  if (bounds.width <= 0.0f || bounds.height <= 0.0f) return;
  const float scale = pixelsPerUnit();
  const glm::ivec2 first = glm::ivec2(glm::floor(bounds.min() * scale)) - kBorder;
  const glm::ivec2 last = glm::ivec2(glm::ceil(bounds.max() * scale)) + kBorder + 1;
  static TextPixels pixels;  // static, so that its memory is used again
  for (int top = first.y; top < last.y - 2 * kEdge; top += kPieceHeight - 2 * kEdge) {
    for (int left = first.x; left < last.x - 2 * kEdge; left += kPieceWidth - 2 * kEdge) {
      pixels.Start(std::min(last.x - left, kPieceWidth), std::min(last.y - top, kPieceHeight), lines.hasOwnColors);
      layout.Draw(pixels, -glm::vec2(left, top), scale, lines.hasOwnColors ? lines.color : Color::White);
      const glm::vec2 corner = glm::vec2(left + kEdge, top + kEdge) / scale;
      const glm::vec2 size = glm::vec2(pixels.width - 2 * kEdge, pixels.height - 2 * kEdge) / scale;
      lines.pieces.push_back({TextAtlas::Add(pixels), {corner.x, corner.y, size.x, size.y}});
    }
  }
  constexpr size_t kKeptBytes = 256 * 1024;
  if (pixels.bytes.capacity() > kKeptBytes) pixels = TextPixels();
}

void Label::OnDraw(GraphicMesh& mesh) {
  const TextLayout& layout = Laid();
  const bool isOfOtherColor = _lines->hasOwnColors && _lines->color != shownColor().WithAlpha(1.0f);
  if (!_lines->isDrawn || isOfOtherColor || _lines->drawnAt != pixelsPerUnit()) DrawLetters(layout);
  const glm::vec2 corner = Corner();
  const auto placed = [corner](const Rect& r) { return Rect{corner.x + r.x, corner.y - r.yMax(), r.width, r.height}; };
  const auto colors = _lines->hasOwnColors ? GraphicMesh::Colors::Own : GraphicMesh::Colors::OfGraphic;
  for (const Lines::Piece& piece : _lines->pieces) {
    mesh.Begin(piece.room.texture(), colors);
    mesh.AddQuad(placed(piece.place), piece.room.uvRect());
  }
  for (const TextLayout::PlacedPicture& picture : layout.pictures()) {
    const std::shared_ptr<Sprite>& sprite = picture.picture->entry.sprite;
    if (!sprite) continue;
    mesh.Begin(sprite->texture(), GraphicMesh::Colors::Own);
    mesh.AddQuad(placed(picture.place), sprite->uvRect(), picture.picture->color);
  }
}

void Label::OnColorChanged() {
  if (_lines->hasOwnColors) Redraw();
}

std::optional<std::string> Label::FindLink(glm::vec2 screenPoint, const Ref<Camera>& camera) const {
  const std::optional<glm::vec2> local = ScreenPointToLocal(*rectTransform(), screenPoint, camera);
  if (!local) return std::nullopt;
  const glm::vec2 corner = Corner();
  const int link = Laid().LinkAt({local->x - corner.x, corner.y - local->y});
  if (link < 0) return std::nullopt;
  return Laid().text().links[static_cast<size_t>(link)];
}

int Label::PlaceAt(glm::vec2 localPoint) const {
  const glm::vec2 corner = Corner();
  return Laid().ByteAt({localPoint.x - corner.x, corner.y - localPoint.y});
}

Rect Label::CaretAt(int place) const {
  const Rect caret = Laid().CaretAt(place);
  const glm::vec2 corner = Corner();
  return {corner.x + caret.x, corner.y - caret.yMax(), caret.width, caret.height};
}

void Label::OnEnable() {
  Graphic::OnEnable();
  if (!enabled()) return;
  if (!canvas()) object()->AddComponent<Canvas>([](Canvas& own) { own.mode(CanvasMode::World); });
  MarkChanged();
}

void Label::OnDisable() {
  _lines->pieces.clear();
  _lines->isDrawn = false;
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

void Label::OnRectChanged() {
  Redraw();
}

// A hash of everything that decides where the letters stand. The colour is left out, so that an animation of the colour
// doesn't cause a new layout in each frame.
size_t Label::Fingerprint() const {
  size_t print = std::hash<std::string>{}(_text);
  const auto mix = [&print](auto value) { print = print * 1099511628211u + std::hash<decltype(value)>{}(value); };
  for (const uint64_t asset : {_font.id(), _textMaterial.id(), _spriteSet.id()}) mix(asset);
  for (const auto choice : {static_cast<int>(_style), static_cast<int>(_alignment), static_cast<int>(_overflow),
                            int{_richText}, int{_autoSize}, int{_wrapping}}) {
    mix(choice);
  }
  for (const float size : {_fontSize, _minFontSize, _maxFontSize, _characterSpacing, _lineSpacing, _margins.x,
                           _margins.y, _margins.z, _margins.w}) {
    mix(size);
  }
  return print;
}

void Label::OnFieldsChanged() {
  Graphic::OnFieldsChanged();
  const size_t print = Fingerprint();
  if (std::exchange(_lines->fingerprint, print) != print) MarkChanged();
}

void Label::Fields(FieldVisitor& fields) {
  Graphic::Fields(fields);
  fields("text", _text);
  fields("richText", _richText);
  fields("font", _font);
  fields("textMaterial", _textMaterial);
  fields("spriteSet", _spriteSet);
  fields("style", _style);
  fields("fontSize", _fontSize);
  fields("autoSize", _autoSize);
  fields("minFontSize", _minFontSize);
  fields("maxFontSize", _maxFontSize);
  fields("alignment", _alignment);
  fields("wrapping", _wrapping);
  fields("overflow", _overflow);
  fields("characterSpacing", _characterSpacing);
  fields("lineSpacing", _lineSpacing);
  fields("margins", _margins);
}

}  // namespace engine
