#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Label;
enum class Key : int32_t;

enum class ContentType : int32_t {
  Standard = 0,
  IntegerNumber = 2,
  DecimalNumber = 3,
  Alphanumeric = 4,
  Name = 5,  // begins words with a capital and allows no double blanks
  EmailAddress = 6,
  Password = 7,  // shown as dots
  Pin = 8,       // digits, shown as dots
  Custom = 9,    // onValidateInput decides
};
constexpr auto NamesOf(ContentType) {
  return Names<ContentType>({{"Standard", ContentType::Standard},
                             {"IntegerNumber", ContentType::IntegerNumber},
                             {"DecimalNumber", ContentType::DecimalNumber},
                             {"Alphanumeric", ContentType::Alphanumeric},
                             {"Name", ContentType::Name},
                             {"EmailAddress", ContentType::EmailAddress},
                             {"Password", ContentType::Password},
                             {"Pin", ContentType::Pin},
                             {"Custom", ContentType::Custom}});
}

// A text of one or several lines that the player writes. The first tap opens the keyboard and selects the whole text,
// so that typing replaces it. A second tap moves the caret to the finger.
class InputField : public Selectable, public virtual PointerClickHandler, public virtual DragHandler {
 public:
  CallbackList<const std::string&> onValueChanged;  // the text has changed, by the player or by code
  CallbackList<const std::string&> onEndEdit;       // the field has lost the keyboard
  CallbackList<const std::string&> onSubmit;        // the player pressed the return key in a field of one line

  const std::string& text() const { return _text; }
  void text(const std::string& text) { Set(text, Notice::Send); }
  void SetTextWithoutNotify(const std::string& text) { Set(text, Notice::None); }

  ContentType contentType() const { return _contentType; }
  void contentType(ContentType type);
  int characterLimit() const { return _characterLimit; }  // 0 for no limit
  void characterLimit(int limit);
  bool isMultiLine() const { return _isMultiLine; }
  // Checks each new character. Gets the text so far, the character's place in it, and the character. Returns the
  // character to insert, or 0 for none.
  Function<char32_t(const std::string& text, int position, char32_t character)> onValidateInput;

  Ref<Label> textLabel() const { return _textLabel; }
  Ref<Label> placeholder() const { return _placeholder; }

  bool isFocused() const { return _isFocused; }
  ControlState controlState() const override;  // Selected while the field has the keyboard
  void ActivateInputField();
  void SelectAll();
  void DeactivateInputField();

  void OnPointerClick(PointerEvent& event) override;
  // Moves the caret. With a mouse, this selects text.
  void OnDrag(PointerEvent& event) override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  enum class Notice : uint8_t { Send, None };
  void Set(const std::string& text, Notice notice);
  char32_t Accept(const std::string& text, int position, char32_t character) const;
  void Insert(const std::string& characters);
  void Press(Key key);
  bool HasSelection() const { return _anchor != _caretPlace; }
  std::optional<size_t> PlaceAt(glm::vec2 screenPoint, const PointerEvent& event) const;
  size_t PlaceInLabel(size_t place) const;
  void MoveCaret(size_t place, size_t anchor);
  void Show();
  void ShowSelection();

  std::string _text;
  Ref<Label> _textLabel;
  Ref<Label> _placeholder;
  Ref<Graphic> _caret;
  Ref<Graphic> _selection;  // shown behind the selected text
  ContentType _contentType = ContentType::Standard;
  int _characterLimit = 0;
  bool _isMultiLine = false;
  bool _isFocused = false;
  size_t _caretPlace = 0;  // in bytes
  size_t _anchor = 0;      // in bytes; the text between _anchor and the caret is selected
  double _caretMovedAt = 0.0;
  float _shownWidth = 0.0f;  // width for which the label's text was last moved into view
};

}  // namespace engine
