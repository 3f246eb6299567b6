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

// Everything that decides where letters stand. Lengths are in units of the label.
struct TextSpec {
  Ref<Font> font;
  Ref<TextMaterial> material;
  TextStyle style = TextStyle::Normal;
  float fontSize = 36.0f;
  float characterSpacing = 0.0f;  // hundredths of the font size
  float lineSpacing = 0.0f;       // hundredths of the font size
  float alignment = 0.0f;         // of lines with different widths: 0 left, 0.5 middle, 1 right
  bool wrapping = true;
  TextOverflow overflow = TextOverflow::Overflow;
  glm::vec2 room{-1.0f};  // space for the text, where lines wrap or overflow; below 0 there is no limit
};

// A text that is split into lines, to be measured and drawn. Its upper left corner is at 0,0, and y points down.
class TextLayout {
 public:
  TextLayout();
  ~TextLayout();
  // Starts looking through the machine's fonts on another thread. The first text waits until this search has ended.
  static void LookForFonts();

  RichText& text() { return _text; }
  const RichText& text() const { return _text; }
  void Lay(const TextSpec& spec);

  glm::vec2 size() const { return _size; }
  int lineCount() const { return static_cast<int>(_lines.size()); }
  bool isTruncated() const { return _isTruncated; }
  // True if a word was too long for a line and was broken.
  bool HasBrokenWord() const;

  struct PlacedPicture {
    Rect place;
    const RichText::Picture* picture;
  };
  const std::vector<PlacedPicture>& pictures() const { return _pictures; }

  // The area of all that is drawn, with outlines and shadows but without pictures.
  Rect drawnBounds() const { return _drawnBounds; }
  Rect letterBounds() const { return _letterBounds; }
  // True if the text has several colours. A text of one colour can be drawn white and then tinted.
  bool hasOwnColors() const { return _hasOwnColors; }
  // Draws the text with `pixelsPerUnit` pixels for a unit, and its upper left corner at the pixel `origin`. If `pixels`
  // has no colours, only the alpha of the text is drawn.
  void Draw(TextPixels& pixels, glm::vec2 origin, float pixelsPerUnit, const Color& color) const;

  int LinkAt(glm::vec2 point) const;  // -1 for none
  int ByteAt(glm::vec2 point) const;  // byte of the place between letters that is nearest to a point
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

  // These convert lengths between Pango, where all texts have one size, and units of the label.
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
  std::vector<std::pair<uint32_t, uint32_t>> _phrases;  // first and last byte of phrases within which no line may end
  std::string _textOfPhrases;
  PangoLayout* _layout = nullptr;
  std::vector<Line> _lines;
  std::vector<PlacedPicture> _pictures;
  Ref<TextMaterial> _material;
  TextStyle _style = TextStyle::Normal;
  float _fontSize = 0.0f;
  float _scale = 1.0f;  // the label's font size, divided by the size in which all texts are laid out
  glm::vec2 _size{0.0f};
  Rect _drawnBounds;
  Rect _letterBounds;
  bool _isTruncated = false;
  bool _hasOwnColors = false;
};

}  // namespace engine
