#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <optional>
#include <string>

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

// Text. Its marks are listed in text/RichText.h. Sizes and lines are right as soon as it was changed; it is drawn anew
// once, before the next picture. One that is on no canvas stands in the world, on one that it makes for itself.
class Label : public Graphic, public virtual LayoutItem {
 public:
  Label();
  ~Label() override;

  const std::string& text() const { return _text; }
  void text(std::string text);
  // Whether marks such as <color=…> count or show.
  bool richText() const { return _richText; }
  void richText(bool rich);

  Ref<Font> font() const { return _font; }
  void font(Ref<Font> font);
  // What the letters are drawn with: outline and underlay.
  Ref<TextMaterial> textMaterial() const { return _textMaterial; }
  void textMaterial(Ref<TextMaterial> material);
  // Where <sprite name="…"> finds its pictures.
  Ref<SpriteSet> spriteSet() const { return _spriteSet; }
  void spriteSet(Ref<SpriteSet> set);
  TextStyle style() const { return _style; }
  void style(TextStyle style);

  // With automatic size: the one that was found.
  float fontSize() const;
  void fontSize(float size);
  // The largest size between the limits at which the text fits into the rectangle.
  bool autoSize() const { return _autoSize; }
  void autoSize(bool automatic);
  float minFontSize() const { return _minFontSize; }
  void minFontSize(float size);
  float maxFontSize() const { return _maxFontSize; }
  void maxFontSize(float size);

  Alignment alignment() const { return _alignment; }
  void alignment(Alignment alignment);
  bool wrapping() const { return _wrapping; }
  void wrapping(bool wraps);
  TextOverflow overflow() const { return _overflow; }
  void overflow(TextOverflow overflow);
  float characterSpacing() const { return _characterSpacing; }  // hundredths of the font size
  void characterSpacing(float spacing);
  float lineSpacing() const { return _lineSpacing; }  // hundredths of the font size, added
  void lineSpacing(float spacing);
  // Room inside the rectangle: left, bottom, right, top.
  glm::vec4 margins() const { return _margins; }
  void margins(glm::vec4 margins);

  // Without wrapping by width, or wrapped at a given one.
  float preferredWidth() const;
  float preferredHeight() const;  // at its present width
  glm::vec2 GetPreferredSize(float width) const;
  int lineCount() const;
  bool isTruncated() const;
  // Round the letters, in the label's space.
  Rect textBounds() const;

  // The id of the link under a point of the screen; nothing when there is none.
  std::optional<std::string> FindLink(glm::vec2 screenPoint, const Ref<Camera>& camera) const;
  // For carets: characters are counted, not bytes, and not the marks.
  int CharacterAt(glm::vec2 localPoint) const;
  Rect CaretAt(int character) const;

  void Measure(Axis axis) override;
  LayoutSize layoutSize(Axis axis) const override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnDraw(GraphicMesh& mesh) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnRectChanged() override;

 private:
  void ChangeText();
  const TextLayout& Laid() const;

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
  mutable std::unique_ptr<TextLayout> _layout;
};

}  // namespace engine
