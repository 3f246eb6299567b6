#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/text/TextStyle.h"
#include "engine/ui/Alignment.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

class Camera;
class Font;
class SpriteSet;
class TextLayout;
class TextMaterial;

// Shows a text, which may contain marks such as <color=#FF0016> (see text/RichText.h). Sizes and lines are up to date
// as soon as the text is changed. A label without a canvas makes one for itself and stands in the world.
class Label : public Graphic, public virtual LayoutItem {
 public:
  Label();
  ~Label() override;

  const std::string& text() const { return _text; }
  void text(std::string text);
  // Whether marks such as <b> are applied. Otherwise they are shown like other text.
  bool richText() const { return _richText; }
  void richText(bool rich) { Change(_richText, rich); }

  // Null while the label uses the default font, fonts/Standard.
  Ref<Font> font() const { return _font; }
  void font(Ref<Font> font) { Change(_font, font); }
  // Outline and shadow of the letters.
  Ref<TextMaterial> textMaterial() const { return _textMaterial; }
  void textMaterial(Ref<TextMaterial> material) { Change(_textMaterial, material); }
  // The pictures for <sprite name="…">. Null while the label uses the default set, fonts/Pictures.
  Ref<SpriteSet> spriteSet() const { return _spriteSet; }
  void spriteSet(Ref<SpriteSet> set) { Change(_spriteSet, set); }
  TextStyle style() const { return _style; }
  void style(TextStyle style) { Change(_style, style); }

  // With autoSize, this returns the size that was found.
  float fontSize() const;
  void fontSize(float size) { Change(_fontSize, size); }
  // Uses the largest size between the two limits at which the text fits into the rectangle.
  bool autoSize() const { return _autoSize; }
  void autoSize(bool automatic) { Change(_autoSize, automatic); }
  float minFontSize() const { return _minFontSize; }
  void minFontSize(float size) { Change(_minFontSize, size); }
  float maxFontSize() const { return _maxFontSize; }
  void maxFontSize(float size) { Change(_maxFontSize, size); }

  Alignment alignment() const { return _alignment; }
  void alignment(Alignment alignment) { Change(_alignment, alignment); }
  bool wrapping() const { return _wrapping; }
  void wrapping(bool wraps) { Change(_wrapping, wraps); }
  TextOverflow overflow() const { return _overflow; }
  void overflow(TextOverflow overflow) { Change(_overflow, overflow); }
  // In hundredths of the font size, added between characters or lines.
  float characterSpacing() const { return _characterSpacing; }
  void characterSpacing(float spacing) { Change(_characterSpacing, spacing); }
  float lineSpacing() const { return _lineSpacing; }
  void lineSpacing(float spacing) { Change(_lineSpacing, spacing); }
  // Space between the rectangle's edges and the text: left, bottom, right, top.
  glm::vec4 margins() const { return _margins; }
  void margins(glm::vec4 margins) { Change(_margins, margins); }

  // The size that the text needs: as one line, or wrapped at the rectangle's width, or at any other width.
  float preferredWidth() const { return GetPreferredSize().x; }
  float preferredHeight() const;
  glm::vec2 GetPreferredSize(float width = -1.0f) const;
  int lineCount() const;
  bool isTruncated() const;
  // The area that the letters cover, in the label's own space. It is as wide as the longest line.
  Rect textBounds() const;

  // Returns the id of the link at a point of the screen.
  std::optional<std::string> FindLink(glm::vec2 screenPoint, const Ref<Camera>& camera) const;
  // PlaceAt returns the place for a text field's caret that is nearest to a point, as a number of bytes without marks.
  // CaretAt returns the caret's rectangle at such a place.
  int PlaceAt(glm::vec2 localPoint) const;
  Rect CaretAt(int place) const;

  void Measure(Axis axis) override;
  LayoutSize layoutSize(Axis axis) const override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnDraw(GraphicMesh& mesh) override;
  void OnColorChanged() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnRectChanged() override;

 private:
  struct Lines;  // the lines of the text, and their pictures

  template <class T>
  void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    MarkChanged();
  }
  void MarkChanged();
  size_t Fingerprint() const;
  glm::vec2 Room() const;
  void ParseText() const;
  void Lay(TextLayout& layout, glm::vec2 room, float fontSize) const;
  float FindFontSize(TextLayout& layout, glm::vec2 room) const;
  const TextLayout& Laid() const;  // lines that fit the present text and rectangle
  glm::vec2 Corner() const;        // upper left corner of the lines
  void DrawLetters(const TextLayout& layout);

  std::string _text;
  Ref<Font> _font;
  Ref<TextMaterial> _textMaterial;
  Ref<SpriteSet> _spriteSet;
  TextStyle _style = TextStyle::Normal;
  float _fontSize = 36.0f;
  float _minFontSize = 18.0f;
  float _maxFontSize = 72.0f;
  Alignment _alignment = Alignment::Center;
  TextOverflow _overflow = TextOverflow::Overflow;
  float _characterSpacing = 0.0f;
  float _lineSpacing = 0.0f;
  glm::vec4 _margins{0.0f};
  bool _richText = true;
  bool _autoSize = false;
  bool _wrapping = true;
  std::unique_ptr<Lines> _lines;
};

}  // namespace engine
