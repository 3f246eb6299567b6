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
  Name = 5,  // capitals at the start of words, no double blanks
  EmailAddress = 6,
  Password = 7,  // shown as dots
  Pin = 8,       // digits, shown as dots
  Custom = 9,    // what the validator says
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

// A line, or several, that the player writes. A tap opens the keyboard and selects the whole text, so that what is
// typed takes its place; a second tap puts the caret where it falls.
class InputField : public Selectable, public virtual PointerClickHandler, public virtual DragHandler {
 public:
  CallbackList<const std::string&> onValueChanged;  // every real change, made by code, too
  CallbackList<const std::string&> onEndEdit;       // the keyboard left the field
  CallbackList<const std::string&> onSubmit;        // the return key, in a field of one line

  const std::string& text() const { return _text; }
  void text(const std::string& text) { Set(text, Notice::Send); }
  void SetTextWithoutNotify(const std::string& text) { Set(text, Notice::None); }

  ContentType contentType() const { return _contentType; }
  void contentType(ContentType type);
  int characterLimit() const { return _characterLimit; }  // 0 is none
  void characterLimit(int limit);
  bool isMultiLine() const { return _isMultiLine; }
  // Asked for each character that comes in: the text so far, the place in characters, the character. Answers the one to
  // take, or 0 for none.
  Function<char32_t(const std::string& text, int position, char32_t character)> onValidateInput;

  Ref<Label> textLabel() const { return _textLabel; }
  Ref<Label> placeholder() const { return _placeholder; }

  bool isFocused() const { return _isFocused; }
  ControlState controlState() const override;  // selected while it has the keyboard
  void ActivateInputField();
  void SelectAll();
  void DeactivateInputField();

  void OnPointerClick(PointerEvent& event) override;
  // Moves the caret. A mouse selects what it passes.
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
  Ref<Graphic> _selection;  // lies behind what is selected
  ContentType _contentType = ContentType::Standard;
  int _characterLimit = 0;
  bool _isMultiLine = false;
  bool _isFocused = false;
  size_t _caretPlace = 0;  // in bytes
  size_t _anchor = 0;      // what lies between it and the caret is selected
  double _caretMovedAt = 0.0;
  float _shownWidth = 0.0f;  // of the label when the text was last fitted into it
};

}  // namespace engine
