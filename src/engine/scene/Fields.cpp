#include "engine/scene/Fields.h"

#include <charconv>

#include "engine/assets/Assets.h"

namespace engine {

namespace {

std::string_view Trim(std::string_view text) {
  const size_t first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

template <class T>
bool ParseWhole(std::string_view text, T& value) {
  text = Trim(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() && !text.empty();
}

template <class T>
std::string PrintShortest(T value) {
  char text[40];
  const auto [end, error] = std::to_chars(text, text + sizeof text, value);
  return {text, end};
}

}  // namespace

const Field* FieldList::Find(std::string_view name) const {
  for (const Field& field : _fields) {
    if (field.name == name) return &field;
  }
  return nullptr;
}

namespace field_text {

bool Parse(std::string_view text, bool& value) {
  text = Trim(text);
  if (text == "true" || text == "1") {
    value = true;
  } else if (text == "false" || text == "0") {
    value = false;
  } else {
    return false;
  }
  return true;
}

bool Parse(std::string_view text, int64_t& value) {
  return ParseWhole(text, value);
}

bool Parse(std::string_view text, double& value) {
  return ParseWhole(text, value);
}

bool ParseNumbers(std::string_view text, float* numbers, int count) {
  int found = 0;
  text = Trim(text);
  while (!text.empty()) {
    const size_t end = text.find_first_of(" \t\r\n");
    double number = 0.0;
    if (found == count || !Parse(text.substr(0, end), number)) return false;
    numbers[found++] = static_cast<float>(number);
    text = end == std::string_view::npos ? std::string_view() : Trim(text.substr(end));
  }
  if (found == 1) {
    for (; found < count; ++found) numbers[found] = numbers[0];
  }
  return found == count;
}

std::string Print(int64_t value) {
  return PrintShortest(value);
}

std::string Print(double value) {
  return PrintShortest(value);
}

std::string Print(float value) {
  return PrintShortest(value);
}

std::string PrintNumbers(const float* numbers, int count) {
  std::string text;
  for (int i = 0; i < count; ++i) {
    if (i > 0) text += ' ';
    text += PrintShortest(numbers[i]);
  }
  return text;
}

std::shared_ptr<Asset> LoadAsset(const std::type_info& type, const std::string& path) {
  return Assets::Load(type, path);
}

}  // namespace field_text

}  // namespace engine
