#include "engine/text/RichText.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/core/Text.h"

namespace engine {

namespace {

constexpr std::string_view kStandIn = "\uFFFC";

struct NamedColor {
  std::string_view name;
  Color color;
};
constexpr NamedColor kColors[] = {
    {"white", {1, 1, 1, 1}},         {"black", {0, 0, 0, 1}},
    {"red", {1, 0, 0, 1}},           {"green", {0, 0.5f, 0, 1}},
    {"blue", {0, 0, 1, 1}},          {"yellow", {1, 0.92f, 0.02f, 1}},
    {"orange", {1, 0.5f, 0, 1}},     {"purple", {0.63f, 0.13f, 0.94f, 1}},
    {"grey", {0.5f, 0.5f, 0.5f, 1}},
};

std::optional<Color> ReadColor(std::string_view text) {
  for (const NamedColor& named : kColors) {
    if (named.name == text) return named.color;
  }
  Color color;
  if (text.starts_with('#') && Color::Parse(text, color)) return color;
  return std::nullopt;
}

// A tag such as <name=value key=value>. Values may stand in quotation marks.
struct Tag {
  bool closes = false;
  std::string_view name;
  std::string_view value;
  struct Attribute {
    std::string_view key, value;
  };
  Attribute attributes[4];
  int count = 0;

  std::string_view Find(std::string_view key) const {
    for (int i = 0; i < count; ++i) {
      if (attributes[i].key == key) return attributes[i].value;
    }
    return {};
  }
};

std::string_view TakeWord(std::string_view& rest) {
  const size_t end = std::min(rest.find_first_of("= "), rest.size());
  const std::string_view word = rest.substr(0, end);
  rest.remove_prefix(end);
  return word;
}

std::string_view TakeValue(std::string_view& rest) {
  if (!rest.starts_with('=')) return {};
  rest.remove_prefix(1);
  if (rest.starts_with('"')) {
    rest.remove_prefix(1);
    const size_t end = std::min(rest.find('"'), rest.size());
    const std::string_view value = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return value;
  }
  const size_t end = std::min(rest.find(' '), rest.size());
  const std::string_view value = rest.substr(0, end);
  rest.remove_prefix(end);
  return value;
}

Tag ReadTag(std::string_view inside) {
  Tag tag;
  if (inside.starts_with('/')) {
    tag.closes = true;
    inside.remove_prefix(1);
  }
  if (inside.starts_with('#')) {
    tag.name = "color";
    tag.value = inside;
    return tag;
  }
  tag.name = TakeWord(inside);
  tag.value = TakeValue(inside);
  while (tag.count < 4) {
    while (inside.starts_with(' ')) inside.remove_prefix(1);
    if (inside.empty()) break;
    Tag::Attribute& attribute = tag.attributes[tag.count++];
    attribute.key = TakeWord(inside);
    attribute.value = TakeValue(inside);
    if (attribute.key.empty()) break;
  }
  return tag;
}

// The tags, such as <b>, that are open at one place of the text. Tags may overlap, so each kind has a stack of its own.
struct OpenMarks {
  struct Size {
    float size, scale;
  };
  std::vector<Size> sizes;
  std::vector<Color> colors;
  std::vector<Ref<TextMaterial>> materials;
  std::vector<int> links;
  int styles[4] = {};  // how many tags are open for bold, italic, underlined and struck text

  RichText::Run RunFrom(size_t start) const {
    constexpr TextStyle kStyles[] = {TextStyle::Bold, TextStyle::Italic, TextStyle::Underline,
                                     TextStyle::Strikethrough};
    RichText::Run run{.start = static_cast<uint32_t>(start)};
    if (!sizes.empty()) {
      run.size = sizes.back().size;
      run.scale = sizes.back().scale;
    }
    if (!colors.empty()) run.color = colors.back();
    if (!materials.empty()) run.material = materials.back();
    if (!links.empty()) run.link = links.back();
    for (int i = 0; i < 4; ++i) {
      if (styles[i] > 0) run.style = run.style | kStyles[i];
    }
    return run;
  }
};

template <class T>
void Close(std::vector<T>& open) {
  if (!open.empty()) open.pop_back();
}

bool ApplyStyle(OpenMarks& open, const Tag& tag) {
  const size_t which = std::string_view("bius").find(tag.name);
  if (tag.name.size() != 1 || which == std::string_view::npos) return false;
  open.styles[which] = std::max(0, open.styles[which] + (tag.closes ? -1 : 1));
  return true;
}

bool ApplySize(OpenMarks& open, const Tag& tag) {
  if (tag.closes) {
    Close(open.sizes);
    return true;
  }
  std::string_view value = tag.value;
  const bool isShare = value.ends_with('%');
  if (isShare) value.remove_suffix(1);
  float number = 0.0f;
  if (!ParseNumber(value, number) || number <= 0.0f) return false;
  open.sizes.push_back(isShare ? OpenMarks::Size{0.0f, number / 100.0f} : OpenMarks::Size{number, 1.0f});
  return true;
}

bool ApplyColor(OpenMarks& open, const Tag& tag) {
  if (tag.closes) {
    Close(open.colors);
    return true;
  }
  const std::optional<Color> color = ReadColor(tag.value);
  if (color) open.colors.push_back(*color);
  return color.has_value();
}

Ref<SpriteSet> FindSet(std::string_view name, const Ref<SpriteSet>& own) {
  if (name.empty()) return own ? own : SpriteSet::standard();
  return SpriteSet::Named(std::string(name));
}

}  // namespace

void RichText::TakePlain(std::string_view plain) {
  text = plain;
  runs.assign(1, Run{});
  pictures.clear();
  links.clear();
}

std::string RichText::ToUpperCase(std::string_view marked) {
  std::string result;
  while (!marked.empty()) {
    const size_t start = marked.find('<');
    result += ToUpper(marked.substr(0, start));
    if (start == std::string_view::npos) break;
    marked.remove_prefix(start);
    const size_t end = marked.find_first_of(">< ", 1);
    const bool isMark = end != 1 && marked.find('>') != std::string_view::npos;
    const size_t length = isMark ? marked.find('>') + 1 : 1;
    result += marked.substr(0, length);
    marked.remove_prefix(length);
  }
  return result;
}

void RichText::Parse(std::string_view marked, const Ref<SpriteSet>& pictureSet) {
  TakePlain({});
  if (marked.find('<') == std::string_view::npos) {
    text = marked;
    return;
  }
  OpenMarks open;
  const auto addPicture = [&](const Tag& tag) {
    const Ref<SpriteSet> set = FindSet(tag.value, pictureSet);
    if (!set) return false;
    const SpriteSet::Entry* entry = set->Find(tag.Find("name"));
    size_t index = 0;
    if (!entry && ParseWhole(tag.Find("index"), index) && index < set->entries.size()) entry = &set->entries[index];
    if (!entry) return false;
    pictures.push_back(
        {static_cast<uint32_t>(text.size()), set, *entry, ReadColor(tag.Find("color")).value_or(Color::White)});
    text += kStandIn;
    return true;
  };
  const auto apply = [&](const Tag& tag) {
    if (tag.name == "size") return ApplySize(open, tag);
    if (tag.name == "color") return ApplyColor(open, tag);
    if (tag.name == "sprite") return addPicture(tag);
    if (tag.name == "link") {
      if (tag.closes) {
        Close(open.links);
      } else {
        open.links.push_back(static_cast<int>(links.size()));
        links.emplace_back(tag.value);
      }
      return true;
    }
    if (tag.name == "material") {
      if (tag.closes) {
        Close(open.materials);
      } else {
        open.materials.push_back(Assets::Load<TextMaterial>("fonts/" + std::string(tag.value)));
      }
      return true;
    }
    if (tag.name == "br") {
      text += '\n';
      return true;
    }
    return ApplyStyle(open, tag);
  };

  while (!marked.empty()) {
    const size_t start = marked.find('<');
    text += marked.substr(0, start);
    if (start == std::string_view::npos) break;
    marked.remove_prefix(start);
    const size_t end = marked.find('>');
    if (end != std::string_view::npos && apply(ReadTag(marked.substr(1, end - 1)))) {
      marked.remove_prefix(end + 1);
      const Run run = open.RunFrom(text.size());
      if (runs.back().start == run.start) {
        runs.back() = run;
      } else {
        runs.push_back(run);
      }
    } else {
      text += '<';
      marked.remove_prefix(1);
    }
  }
}

const RichText::Run& RichText::RunAt(uint32_t byte) const {
  const auto after = std::upper_bound(runs.begin(), runs.end(), byte,
                                      [](uint32_t place, const Run& run) { return place < run.start; });
  return *std::prev(after);
}

}  // namespace engine
