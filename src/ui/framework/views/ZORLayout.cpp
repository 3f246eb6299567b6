#include "ui/framework/views/ZORLayout.h"

#include "engine/core/Text.h"

namespace ZOR {
namespace {

template <class Flags>
bool Add(std::string_view word, Flags& field) {
  const auto flag = engine::FromName<Flags>(word);
  if (!flag) return false;
  const int32_t others = field == Flags::Any ? 0 : static_cast<int32_t>(field);
  field = static_cast<Flags>(others | static_cast<int32_t>(*flag));
  return true;
}

template <class Flags>
void Print(Flags field, std::string& text) {
  for (const auto& [name, flag] : NamesOf(field)) {
    if (field == Flags::Any || flag == Flags::Any || !ZORLayout::IsMatch(field, flag)) continue;
    if (!text.empty()) text += ' ';
    text += name;
  }
}

}  // namespace
}  // namespace ZOR

bool engine::FieldText<ZOR::ZORLayout>::Parse(std::string_view text, ZOR::ZORLayout& value) {
  ZOR::ZORLayout layout;
  for (const std::string& word : Split(text, " ", EmptyParts::Drop)) {
    if (!ZOR::Add(word, layout.device) && !ZOR::Add(word, layout.orientation) && !ZOR::Add(word, layout.aspectRatio) &&
        !ZOR::Add(word, layout.platform)) {
      return false;
    }
  }
  value = layout;
  return true;
}

std::string engine::FieldText<ZOR::ZORLayout>::Print(const ZOR::ZORLayout& value) {
  std::string text;
  ZOR::Print(value.device, text);
  ZOR::Print(value.orientation, text);
  ZOR::Print(value.aspectRatio, text);
  ZOR::Print(value.platform, text);
  return text;
}
