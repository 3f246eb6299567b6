#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/text/RichText.h"

typedef struct _cairo cairo_t;
typedef struct _PangoLayout PangoLayout;
typedef struct _PangoLayoutLine PangoLayoutLine;

namespace engine {

class Font;
class TextMaterial;
struct TextPixels;

// What decides where letters stand. Lengths are in units of the label.
struct TextSpec {
  Ref<Font> font;
  Ref<TextMaterial> material;
  TextStyle style = TextStyle::Normal;
  float fontSize = 36.0f;
  float characterSpacing = 0.0f;  // hundredths of the font size
  float lineSpacing = 0.0f;       // the same
  float alignment = 0.0f;         // of the lines among each other: 0 left, 0.5 middle, 1 right
  bool wrapping = true;
  TextOverflow overflow = TextOverflow::Overflow;
  glm::vec2 room{-1.0f};  // where lines wrap, and what overflow means; below 0 there is no limit
};

// Text in lines, ready to be measured and drawn. Its block begins at 0,0, the upper left corner, and y points down.
class TextLayout {
 public:
  TextLayout();
  ~TextLayout();
  // Another thread looks through the machine's fonts, from this call on. The first text waits for that.
  static void LookForFonts();

  RichText& text() { return _text; }
  const RichText& text() const { return _text; }
  void Lay(const TextSpec& spec);

  glm::vec2 size() const { return _size; }
  int lineCount() const { return static_cast<int>(_lines.size()); }
  bool isTruncated() const { return _isTruncated; }
  // Some word was too long for a line and was broken.
  bool HasBrokenWord() const;

  struct PlacedPicture {
    Rect place;
    const RichText::Picture* picture;
  };
  const std::vector<PlacedPicture>& pictures() const { return _pictures; }

  // Round all that is drawn, lines and shadows included, without the pictures. Empty when there is nothing.
  Rect drawnBounds() const { return _drawnBounds; }
  Rect letterBounds() const { return _letterBounds; }
  // It isn't of one colour, so that it can't be drawn white and tinted.
  bool hasOwnColors() const { return _hasOwnColors; }
  // So many pixels for a unit. `origin` is the pixel of the block's corner. Text of one colour can be drawn white, into
  // pixels without colours.
  void Draw(TextPixels& pixels, glm::vec2 origin, float pixelsPerUnit, const Color& color) const;

  int LinkAt(glm::vec2 point) const;  // -1 for none
  int ByteAt(glm::vec2 point) const;  // the nearest place between letters
  Rect CaretAt(int byte) const;

 private:
  struct Line {
    PangoLayoutLine* line;
    float x, top, baseline, bottom, width;
  };

  struct Scale {
    glm::vec2 origin;
    float pixelsPerUnit;
  };

  // Lengths in the layout, which has one size for all texts, and in units of the label.
  float FromPango(int length) const;
  int ToPango(float length) const;
  void FindPhrases();
  void SetAttributes(const TextSpec& spec);
  void BalanceLines();
  void TakeLines(const TextSpec& spec);
  void MeasureInk(const Line& line, float ascent);
  Rect PlaceOf(const RichText::Picture& picture, float ascent) const;
  const RichText::Picture* PictureAt(int byte) const;
  template <class Visit>
  void EachPiece(cairo_t* pen, const Scale& scale, Visit visit) const;
  void DrawUnderlay(cairo_t* cairo, const TextPixels& pixels, const Scale& scale,
                    const Ref<TextMaterial>& material) const;
  const Line* LineAt(float y) const;
  Ref<TextMaterial> MaterialOf(const RichText::Run& run) const;
  float SizeOf(const RichText::Run& run) const;

  RichText _text;
  std::vector<std::pair<uint32_t, uint32_t>> _phrases;  // from byte to byte: no line ends within them
  std::string _textOfPhrases;
  PangoLayout* _layout = nullptr;
  std::vector<Line> _lines;
  std::vector<PlacedPicture> _pictures;
  Ref<TextMaterial> _material;
  TextStyle _style = TextStyle::Normal;
  float _fontSize = 0.0f;
  float _scale = 1.0f;  // of the layout, so that its letters get this size
  glm::vec2 _size{0.0f};
  Rect _drawnBounds;
  Rect _letterBounds;
  bool _isTruncated = false;
  bool _hasOwnColors = false;
};

}  // namespace engine
