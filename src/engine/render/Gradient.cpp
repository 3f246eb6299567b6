#include "engine/render/Gradient.h"

#include <algorithm>

namespace engine {

Color Gradient::Evaluate(float time) const {
  if (_keys.empty()) return Color::White;
  const auto next =
      std::upper_bound(_keys.begin(), _keys.end(), time, [](float t, const Key& key) { return t < key.time; });
  if (next == _keys.begin()) return _keys.front().color;
  if (next == _keys.end()) return _keys.back().color;
  const Key& from = next[-1];
  return Mix(from.color, next->color, (time - from.time) / (next->time - from.time));
}

bool FieldText<Gradient>::Parse(std::string_view text, Gradient& gradient) {
  std::vector<Gradient::Key> keys;
  while (text.find_first_not_of(' ') != std::string_view::npos) {
    const size_t comma = std::min(text.find(','), text.size());
    const std::string_view one = text.substr(0, comma);
    const size_t mark = one.find('#');
    Gradient::Key key;
    if (mark == std::string_view::npos || !field_text::ParseNumbers(one.substr(0, mark), &key.time, 1) ||
        !Color::Parse(one.substr(mark, one.find_last_not_of(' ') + 1 - mark), key.color)) {
      return false;
    }
    keys.push_back(key);
    text.remove_prefix(std::min(comma + 1, text.size()));
  }
  gradient = Gradient(std::move(keys));
  return true;
}

std::string FieldText<Gradient>::Print(const Gradient& gradient) {
  std::string text;
  for (const Gradient::Key& key : gradient.keys()) {
    if (!text.empty()) text += ", ";
    text += field_text::Print(key.time) + " " + key.color.ToText();
  }
  return text;
}

}  // namespace engine
