#include "engine/animation/Curve.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr float kStep = std::numeric_limits<float>::infinity();

float Slope(const CurveKey& from, const CurveKey& to) {
  const float time = to.time - from.time;
  return time > 0.0f ? (to.value - from.value) / time : 0.0f;
}

// Gives a key without tangents the slope between its neighbours. A key that holds its value (kStep) only gets a slope
// on the side of the key before it.
void Smooth(std::vector<CurveKey>& keys, size_t i) {
  const CurveKey& last = keys[i > 0 ? i - 1 : 0];
  if (keys[i].outTangent == kStep) {
    keys[i].inTangent = Slope(last, keys[i]);
  } else {
    keys[i].inTangent = keys[i].outTangent = Slope(last, keys[std::min(i + 1, keys.size() - 1)]);
  }
}

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  constexpr std::string_view kBlanks = " \t\r\n";
  for (size_t at = text.find_first_not_of(kBlanks); at != std::string_view::npos;) {
    const size_t end = std::min(text.find_first_of(kBlanks, at), text.size());
    words.push_back(text.substr(at, end - at));
    at = text.find_first_not_of(kBlanks, end);
  }
  return words;
}

bool ParseFloat(std::string_view word, float& number) {
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  return error == std::errc() && end == word.data() + word.size();
}

void AppendFloat(std::string& text, float number) {
  char digits[32];
  const auto [end, error] = std::to_chars(digits, digits + sizeof digits, number);
  text.append(digits, end);
}

}  // namespace

Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
  std::vector<CurveKey> keys{{fromTime, fromValue}, {toTime, toValue}};
  const float slope = Slope(keys[0], keys[1]);
  keys[0].outTangent = keys[1].inTangent = slope;
  return Curve(std::move(keys));
}

float Curve::Evaluate(float time) const {
  if (_keys.empty()) return 0.0f;
  const auto next =
      std::upper_bound(_keys.begin(), _keys.end(), time, [](float t, const CurveKey& key) { return t < key.time; });
  if (next == _keys.begin()) return _keys.front().value;
  if (next == _keys.end()) return _keys.back().value;
  const CurveKey& a = next[-1];
  const CurveKey& b = *next;
  if (std::isinf(a.outTangent) || std::isinf(b.inTangent)) return a.value;

  const float length = b.time - a.time;
  const float t = (time - a.time) / length;
  const float t2 = t * t;
  const float t3 = t2 * t;
  return (2.0f * t3 - 3.0f * t2 + 1.0f) * a.value + (t3 - 2.0f * t2 + t) * a.outTangent * length +
         (3.0f * t2 - 2.0f * t3) * b.value + (t3 - t2) * b.inTangent * length;
}

bool FieldText<Curve>::Parse(std::string_view text, Curve& curve) {
  std::vector<CurveKey> keys;
  std::vector<size_t> smooth;
  while (!Words(text).empty()) {
    const size_t comma = std::min(text.find(','), text.size());
    const std::vector<std::string_view> words = Words(text.substr(0, comma));
    text.remove_prefix(std::min(comma + 1, text.size()));

    CurveKey key;
    if (words.size() < 2 || !ParseFloat(words[0], key.time) || !ParseFloat(words[1], key.value)) return false;
    if (!keys.empty() && !(key.time > keys.back().time)) return false;
    if (!std::isfinite(key.time) || !std::isfinite(key.value)) return false;
    if (words.size() == 2 || (words.size() == 3 && words[2] == "step")) {
      if (words.size() == 3) key.outTangent = kStep;
      smooth.push_back(keys.size());
    } else if (words.size() != 4 || !ParseFloat(words[2], key.inTangent) || !ParseFloat(words[3], key.outTangent)) {
      return false;
    }
    keys.push_back(key);
  }
  for (const size_t i : smooth) Smooth(keys, i);
  curve = Curve(std::move(keys));
  return true;
}

std::string FieldText<Curve>::Print(const Curve& curve) {
  std::string text;
  for (const CurveKey& key : curve.keys()) {
    if (!text.empty()) text += ", ";
    for (const float number : {key.time, key.value, key.inTangent, key.outTangent}) {
      AppendFloat(text, number);
      text += ' ';
    }
    text.pop_back();
  }
  return text;
}

}  // namespace engine
