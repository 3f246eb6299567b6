#include "tween/ZORBezierPathSVGParser.h"

#include <cctype>
#include <charconv>

#include "engine/core/Xml.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

constexpr std::string_view kNamespace = "http://www.w3.org/2000/svg";

bool IsCommand(std::string_view token) {
  return !token.empty() && std::isalpha(static_cast<unsigned char>(token[0]));
}

// The length of the number at the start of a text; 0 when there is no number.
size_t NumberLength(std::string_view text) {
  // A number must begin with a digit or a point, since from_chars would also read "inf" and "nan".
  const std::string_view digits = text.substr(text.starts_with('-') ? 1 : 0);
  if (digits.empty() || !(std::isdigit(static_cast<unsigned char>(digits[0])) || digits[0] == '.')) return 0;
  float number;
  return static_cast<size_t>(std::from_chars(text.data(), text.data() + text.size(), number).ptr - text.data());
}

// Splits path data into commands, which are single letters, and numbers. Numbers may touch each other: "m10-5.5.5".
std::vector<std::string> CutPathData(std::string_view data) {
  std::vector<std::string> tokens;
  while (!data.empty()) {
    const size_t length = std::max<size_t>(NumberLength(data), 1);
    if (length > 1 || std::isalnum(static_cast<unsigned char>(data[0]))) tokens.emplace_back(data.substr(0, length));
    data.remove_prefix(length);
  }
  return tokens;
}

// Carries out the commands of path data one after the other.
class PathBuilder {
 public:
  PathBuilder(const std::vector<std::string>& tokens, float scale) : _tokens(tokens), _scale(scale) {}

  ZORBezierPath Build() {
    while (SkipEmpty()) {
      if (const std::string& token = _tokens[_next]; IsCommand(token)) {
        _isRelative = std::islower(static_cast<unsigned char>(token[0])) != 0;
        _command = token.size() == 1 ? static_cast<char>(std::toupper(static_cast<unsigned char>(token[0]))) : '?';
        ++_next;
      } else if (std::string_view("LHVCSQT").find(_command) == std::string_view::npos) {
        ++_next;  // a number that belongs to no command
        continue;
      }
      Run();
    }
    return std::move(_path);
  }

 private:
  void Run() {
    const glm::vec2 start = _at;
    switch (_command) {
      case 'M':
        _at = _path.startPoint = ReadPoint();
        _command = 'L';  // further points belong to lines
        return;
      case 'L':
        return Add(ReadPoint());
      case 'H':
        return Add({ReadNumber() + (_isRelative ? start.x : 0.0f), start.y});
      case 'V':
        return Add({start.x, (_isRelative ? start.y : 0.0f) - ReadNumber()});
      case 'C': {
        const glm::vec2 first = ReadPoint();
        return AddCubic(first);
      }
      case 'S':
        return AddCubic(2.0f * start - _control);
      case 'Q': {
        const glm::vec2 control = ReadPoint();
        return AddQuadratic(control);
      }
      case 'T':
        return AddQuadratic(2.0f * start - _control);
      case 'Z':
        return Add(_path.startPoint);
      default:
        return;
    }
  }

  void Add(glm::vec2 end) {
    _path.AddBezierCurve({glm::vec3(_at, 0.0f), glm::vec3(end, 0.0f)});
    _at = end;
  }
  void AddQuadratic(glm::vec2 control) {
    _control = control;
    const glm::vec2 end = ReadPoint();
    _path.AddBezierCurve({glm::vec3(_at, 0.0f), glm::vec3(control, 0.0f), glm::vec3(end, 0.0f)});
    _at = end;
  }
  void AddCubic(glm::vec2 first) {
    _control = ReadPoint();
    const glm::vec2 end = ReadPoint();
    _path.AddBezierCurve(
        {glm::vec3(_at, 0.0f), glm::vec3(first, 0.0f), glm::vec3(_control, 0.0f), glm::vec3(end, 0.0f)});
    _at = end;
  }

  bool SkipEmpty() {
    while (_next < _tokens.size() && _tokens[_next].empty()) ++_next;
    return _next < _tokens.size();
  }
  // Returns 0 when there is no number.
  float ReadNumber() {
    if (!SkipEmpty()) return 0.0f;
    const std::string& token = _tokens[_next++];
    float number = 0.0f;
    if (NumberLength(token) > 0) std::from_chars(token.data(), token.data() + token.size(), number);
    return number * _scale;
  }
  // Reads a point, and turns y upwards.
  glm::vec2 ReadPoint() {
    const glm::vec2 origin = _isRelative ? _at : glm::vec2(0.0f);
    const float x = ReadNumber();
    const float y = ReadNumber();
    return {origin.x + x, origin.y - y};
  }

  const std::vector<std::string>& _tokens;
  const float _scale;
  size_t _next = 0;
  ZORBezierPath _path;
  glm::vec2 _at{0.0f};
  glm::vec2 _control{0.0f};  // the latest control point, which smooth curves mirror
  char _command = '?';
  bool _isRelative = false;
};

}  // namespace

std::optional<ZORBezierPath> ZORBezierPathSVGParser::CreateBezierPathFromTextAsset(std::string_view argTextAsset,
                                                                                   float argScaleFactor) {
  engine::Xml picture;
  std::string problem;
  if (engine::Xml::Parse(argTextAsset, picture, &problem)) {
    const bool isPicture = picture.name() == "svg" && picture.Attribute("xmlns") == kNamespace;
    const engine::Xml path = picture.Child("path");
    if (isPicture && path && path.Has("d")) {
      return CreateBezierPathFromPathPoints(CutPathData(path.Attribute("d")), argScaleFactor);
    }
    problem = isPicture ? "there is no path with data in it" : "it is no SVG picture";
  }
  ZORLogger::LogErrorFormat("Error parsing SVG Path: {0}", problem);
  return std::nullopt;
}

ZORBezierPath ZORBezierPathSVGParser::CreateBezierPathFromPathPoints(const std::vector<std::string>& argPathPoints,
                                                                     float argScaleFactor) {
  return PathBuilder(argPathPoints, argScaleFactor).Build();
}

}  // namespace ZOR
