#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/scene/Fields.h"
#include "engine/scene/FrameWait.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScreenSpace.h"

namespace engine {

ENGINE_COMPONENT(InputField)

namespace {

constexpr double kBlink = 0.53;  // the blinking caret shows for so many seconds, and then hides for as many
constexpr std::string_view kDot = "•";

bool IsDigit(char32_t c) {
  return c >= '0' && c <= '9';
}

bool IsLatinLetter(char32_t c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

int CountCharacters(std::string_view text) {
  int count = 0;
  for (size_t place = 0; place < text.size(); ++count) NextCharacter(text, place);
  return count;
}

size_t PlaceBefore(std::string_view text, size_t place) {
  if (place == 0) return 0;
  do {
    --place;
  } while (place > 0 && (static_cast<uint8_t>(text[place]) & 0xC0) == 0x80);
  return place;
}

size_t PlaceAfter(std::string_view text, size_t place) {
  if (place < text.size()) NextCharacter(text, place);
  return place;
}

std::string OneCharacter(char32_t character) {
  std::string text;
  Append(text, character);
  return text;
}

bool IsHidden(ContentType type) {
  return type == ContentType::Password || type == ContentType::Pin;
}

}  // namespace

void InputField::Set(const std::string& text, Notice notice) {
  if (_text == text) return;
  _text = text;
  if (_characterLimit > 0 && CountCharacters(_text) > _characterLimit) {
    size_t end = 0;
    for (int i = 0; i < _characterLimit; ++i) NextCharacter(_text, end);
    _text.resize(end);
  }
  _caretPlace = _anchor = _isFocused ? std::min(_caretPlace, _text.size()) : _text.size();
  Show();
  if (notice == Notice::Send) onValueChanged.Trigger(_text);
}

void InputField::contentType(ContentType type) {
  _contentType = type;
  Show();
}

void InputField::characterLimit(int limit) {
  _characterLimit = limit;
  Set(std::string(_text), Notice::Send);
}

char32_t InputField::Accept(const std::string& text, int position, char32_t c) const {
  if (c == '\n') return _isMultiLine ? c : 0;
  if (c < ' ' || c == 0x7F) return 0;
  const auto wide = [&text] {
    std::u32string characters;
    for (size_t place = 0; place < text.size();) characters += NextCharacter(text, place);
    return characters;
  };
  switch (_contentType) {
    case ContentType::IntegerNumber:
      return IsDigit(c) || (c == '-' && position == 0 && !text.starts_with('-')) ? c : 0;
    case ContentType::DecimalNumber:
      if (c == ',') c = '.';
      if (c == '.' && text.find('.') != std::string::npos) return 0;
      return IsDigit(c) || c == '.' || (c == '-' && position == 0 && !text.starts_with('-')) ? c : 0;
    case ContentType::Pin:
      return IsDigit(c) ? c : 0;
    case ContentType::Alphanumeric:
      return IsDigit(c) || IsLatinLetter(c) ? c : 0;
    case ContentType::Name: {
      const std::u32string before = wide().substr(0, static_cast<size_t>(position));
      if (c == ' ') return before.empty() || before.back() == ' ' ? 0 : c;
      const std::string one = OneCharacter(c);
      const std::string cased = before.empty() || before.back() == ' ' ? ToUpper(one) : one;
      size_t place = 0;
      return NextCharacter(cased, place);
    }
    case ContentType::EmailAddress:
      if (c == '@' && text.find('@') != std::string::npos) return 0;
      return c < 0x80 && (IsDigit(c) || IsLatinLetter(c) ||
                          std::string_view("@!#$%&'*+-/=?^_`{|}~.").find(static_cast<char>(c)) != std::string::npos)
                 ? c
                 : 0;
    default:
      return c;
  }
}

void InputField::Insert(const std::string& characters) {
  size_t caret = std::min(_anchor, _caretPlace);
  std::string text = _text;
  text.erase(caret, std::max(_anchor, _caretPlace) - caret);
  bool isTaken = false;
  for (size_t place = 0; place < characters.size();) {
    char32_t character = NextCharacter(characters, place);
    if (_characterLimit > 0 && CountCharacters(text) >= _characterLimit) break;
    const int position = CountCharacters(std::string_view(text).substr(0, caret));
    character = onValidateInput ? onValidateInput(text, position, character) : Accept(text, position, character);
    if (character == 0) continue;
    const std::string one = OneCharacter(character);
    text.insert(caret, one);
    caret += one.size();
    isTaken = true;
  }
  if (!isTaken) return;
  _caretPlace = _anchor = caret;
  _caretMovedAt = Clock::unscaledTime();
  Set(text, Notice::Send);
  Show();
}

void InputField::Press(Key key) {
  _caretMovedAt = Clock::unscaledTime();
  std::string text = _text;
  const size_t before = PlaceBefore(text, _caretPlace);
  const size_t after = PlaceAfter(text, _caretPlace);
  const auto [first, last] = std::minmax(_anchor, _caretPlace);
  const size_t begin = first, end = last;
  const bool hasSelection = begin != end;
  const bool isSelecting = Input::GetKey(Key::Shift) || Input::GetKeyUp(Key::Shift);
  const auto moveTo = [&](size_t place) { MoveCaret(place, isSelecting ? _anchor : place); };
  switch (key) {
    case Key::SelectAll:
      SelectAll();
      return;
    case Key::Copy:
    case Key::Cut:
      if (!hasSelection || IsHidden(_contentType)) return;
      Input::clipboard(_text.substr(begin, end - begin));
      if (key == Key::Copy) return;
      text.erase(begin, end - begin);
      _caretPlace = begin;
      break;
    case Key::Paste:
      Insert(Input::clipboard());
      return;
    case Key::Backspace:
    case Key::Delete:
      if (hasSelection) {
        text.erase(begin, end - begin);
        _caretPlace = begin;
      } else if (key == Key::Delete) {
        text.erase(_caretPlace, after - _caretPlace);
      } else {
        text.erase(before, _caretPlace - before);
        _caretPlace = before;
      }
      break;
    case Key::Left:
      return moveTo(hasSelection && !isSelecting ? begin : before);
    case Key::Right:
      return moveTo(hasSelection && !isSelecting ? end : after);
    case Key::Home:
      return moveTo(0);
    case Key::End:
      return moveTo(text.size());
    case Key::Return:
      if (_isMultiLine) {
        Insert("\n");
      } else {
        const std::string entered = _text;
        DeactivateInputField();
        onSubmit.Trigger(entered);
      }
      return;
    case Key::Escape:
      DeactivateInputField();
      return;
    default:
      return;
  }
  _anchor = _caretPlace;
  Set(text, Notice::Send);
  Show();
}

void InputField::ActivateInputField() {
  if (_isFocused || !isActiveAndEnabled() || !IsInteractable()) return;
  _isFocused = true;
  _caretPlace = _anchor = _text.size();
  _caretMovedAt = Clock::unscaledTime();
  Input::WantText(true);
  ShowState(false);
  Show();
}

void InputField::DeactivateInputField() {
  if (!std::exchange(_isFocused, false)) return;
  _anchor = _caretPlace;
  Input::WantText(false);
  ShowState(false);
  Show();
  onEndEdit.Trigger(std::string(_text));
}

ControlState InputField::controlState() const {
  const ControlState state = Selectable::controlState();
  return state == ControlState::Normal && _isFocused ? ControlState::Selected : state;
}

void InputField::OnPointerClick(PointerEvent& event) {
  if (!_isFocused) {
    ActivateInputField();
    if (_isFocused) SelectAll();
  } else if (const auto place = PlaceAt(event.position, event); place && !event.isDragging) {
    MoveCaret(*place, *place);
  }
}

void InputField::OnDrag(PointerEvent& event) {
  const auto place = PlaceAt(event.position, event);
  if (!_isFocused || !place) return;
  const bool isFinger = !Device::facts().hasDesktop;
  MoveCaret(*place, isFinger ? *place : PlaceAt(event.pressPosition, event).value_or(*place));
}

void InputField::SelectAll() {
  MoveCaret(_text.size(), 0);
}

void InputField::MoveCaret(size_t place, size_t anchor) {
  _caretPlace = place;
  _anchor = anchor;
  _caretMovedAt = Clock::unscaledTime();
  Show();
}

std::optional<size_t> InputField::PlaceAt(glm::vec2 screenPoint, const PointerEvent& event) const {
  if (!_textLabel) return std::nullopt;
  const std::optional<glm::vec2> local = ScreenPointToLocal(*_textLabel->rectTransform(), screenPoint, event.camera);
  if (!local) return std::nullopt;
  auto place = static_cast<size_t>(_textLabel->PlaceAt(*local));
  if (IsHidden(_contentType)) {
    const size_t characters = place / kDot.size();
    place = 0;
    for (size_t i = 0; i < characters; ++i) place = PlaceAfter(_text, place);
  }
  return std::min(place, _text.size());
}

size_t InputField::PlaceInLabel(size_t place) const {
  if (!IsHidden(_contentType)) return place;
  return kDot.size() * static_cast<size_t>(CountCharacters(std::string_view(_text).substr(0, place)));
}

void InputField::Show() {
  if (_placeholder) _placeholder->enabled(_text.empty());
  if (!_textLabel) return;
  const size_t caretInLabel = PlaceInLabel(_caretPlace);
  if (IsHidden(_contentType)) {
    std::string dots;
    for (int i = CountCharacters(_text); i > 0; --i) dots += kDot;
    _textLabel->text(dots);
  } else {
    _textLabel->text(_text);
  }
  const float caretWidth = _caret ? _caret->rectTransform()->size().x : 0.0f;
  if (!_isMultiLine) {
    // A text that is longer than its field slides, so that the caret stays in view.
    glm::vec4 margins = _textLabel->margins();
    const Rect inside = _textLabel->rectTransform()->rect();
    const float caret = _textLabel->CaretAt(static_cast<int>(caretInLabel)).x - margins.x;
    const float first = inside.x - caret, last = std::max(first, inside.xMax() - caretWidth - caret);
    const float slide = _isFocused ? std::clamp(margins.x, first, last) : 0.0f;
    // Limits the sliding, so that there is no gap between the end of the text and the field's edge.
    const float width = _textLabel->CaretAt(static_cast<int>(_textLabel->text().size())).x - _textLabel->CaretAt(0).x;
    margins.x = std::clamp(slide, std::min(0.0f, inside.width - caretWidth - width), 0.0f);
    _shownWidth = inside.width;
    _textLabel->margins(margins);
  }
  ShowSelection();
  if (!_caret) return;
  const Rect place = _textLabel->CaretAt(static_cast<int>(caretInLabel));
  const glm::vec3 middle =
      _textLabel->transform()->TransformPoint({place.x + caretWidth * 0.5f, place.center().y, 0.0f});
  _caret->transform()->position(middle);
  _caret->rectTransform()->SetSize(Axis::Vertical, place.height);
}

void InputField::ShowSelection() {
  if (!_selection) return;
  _selection->enabled(HasSelection());
  if (!HasSelection()) return;
  const auto caretAt = [this](size_t place) { return _textLabel->CaretAt(static_cast<int>(PlaceInLabel(place))); };
  const Rect inside = _textLabel->rectTransform()->rect(), begin = caretAt(std::min(_anchor, _caretPlace)),
             end = caretAt(std::max(_anchor, _caretPlace));
  const float left = std::max(inside.x, begin.x), right = std::max(left, std::min(inside.xMax(), end.x));
  _selection->transform()->position(
      _textLabel->transform()->TransformPoint({(left + right) * 0.5f, end.center().y, 0.0f}));
  _selection->rectTransform()->SetSize(Axis::Horizontal, right - left);
  _selection->rectTransform()->SetSize(Axis::Vertical, end.height);
}

void InputField::OnFrame() {
  if (_caret) {
    const double sinceMove = Clock::unscaledTime() - _caretMovedAt;
    _caret->enabled(_isFocused && !HasSelection() && std::fmod(sinceMove, 2.0 * kBlink) < kBlink);
  }
  if (!_isFocused) return;
  FrameWait::AtMost(kBlink - std::fmod(Clock::unscaledTime() - _caretMovedAt, kBlink));
  if (_textLabel && _textLabel->rectTransform()->rect().width != _shownWidth) Show();
  const Ref<Canvas> canvas = _textLabel ? _textLabel->canvas() : nullptr;
  const Ref<Camera> camera = canvas ? canvas->touchCamera() : nullptr;
  for (const Touch& touch : Input::touches()) {
    if (touch.phase == TouchPhase::Began && !ContainsScreenPoint(*rectTransform(), touch.position, camera)) {
      DeactivateInputField();
      return;
    }
  }
  const std::string typed = Input::textTyped();
  if (!typed.empty()) Insert(typed);
  for (const Key key : std::vector(Input::keysTyped())) {
    if (_isFocused) Press(key);
  }
}

void InputField::OnEnable() {
  Selectable::OnEnable();
  Show();
}

void InputField::OnDisable() {
  DeactivateInputField();
  Selectable::OnDisable();
}

void InputField::OnFieldsChanged() {
  Selectable::OnFieldsChanged();
  if (isActiveAndEnabled()) Show();  // otherwise OnEnable calls Show later
}

void InputField::Fields(FieldVisitor& fields) {
  Selectable::Fields(fields);
  fields("text", _text);
  fields("textLabel", _textLabel);
  fields("placeholder", _placeholder);
  fields("caret", _caret);
  fields("selection", _selection);
  fields("contentType", _contentType);
  fields("characterLimit", _characterLimit);
  fields("isMultiLine", _isMultiLine);
}

}  // namespace engine
