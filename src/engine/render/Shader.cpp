#include "engine/render/Shader.h"

#include <deque>
#include <sstream>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/render/RenderDevice.h"

namespace engine {

namespace {

constexpr std::string_view kVertexStart = R"(#version 300 es
precision highp float;
precision highp int;
uniform mat4 _ViewProjection;
uniform vec4 _Color;
uniform vec4 _MainTex_ST;
uniform float _Time;
layout(location = 0) in vec3 vertex;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec2 vertexUv2;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in vec2 vertexUv3;
layout(location = 5) in vec2 vertexUv4;
layout(location = 6) in vec3 vertexNormal;
out vec2 uv;
out vec2 uv2;
out vec4 tint;
out vec4 plainTint;
void Place() {
  gl_Position = _ViewProjection * vec4(vertex, 1.0);
  uv = vertexUv * _MainTex_ST.xy + _MainTex_ST.zw;
  uv2 = vertexUv2;
  plainTint = vertexColor * _Color;
  tint = vec4(plainTint.rgb * plainTint.a, plainTint.a);
}
#line 1
)";
constexpr std::string_view kFragmentStart = R"(#version 300 es
precision highp float;
precision highp int;
uniform sampler2D _MainTex;
uniform float _MainTexBias;
uniform float _Time;
in vec2 uv;
in vec2 uv2;
in vec4 tint;
in vec4 plainTint;
out vec4 color;
vec4 Picture(vec2 place) { return texture(_MainTex, place); }
vec4 BiasedPicture(vec2 place) { return texture(_MainTex, place, _MainTexBias); }
#line 1
)";
constexpr std::string_view kUsualVertex = "void main() { Place(); }\n";

struct NamedProperties {
  std::map<std::string, int, std::less<>> ids;
  std::deque<std::string> names;
};

NamedProperties& Properties() {
  static NamedProperties properties;
  return properties;
}

bool ReadState(const std::string& line, DrawState& state) {
  std::istringstream words(line);
  std::string word;
  words >> word;  // skips "#state"
  while (words >> word) {
    const size_t equals = word.find('=');
    const std::string name = word.substr(0, equals);
    const std::string value = equals == std::string::npos ? "" : word.substr(equals + 1);
    if (name == "depth") {
      state.depth = true;
    } else if (name == "alphaOnly") {
      state.alphaOnly = true;
    } else if (const auto blend = FromName<BlendMode>(value); name == "blend" && blend) {
      state.blend = *blend;
    } else if (const auto cull = FromName<CullMode>(value); name == "cull" && cull) {
      state.cull = *cull;
    } else {
      return false;
    }
  }
  return true;
}

std::shared_ptr<Asset> LoadShader(const std::string& path) {
  std::string source;
  if (!Assets::ReadFile(path + ".glsl", source)) return nullptr;
  return Shader::Create(path, source);
}

ENGINE_ASSET_LOADER(Shader, LoadShader, ".glsl")

}  // namespace

int ShaderProperty::IdOf(std::string_view name) {
  NamedProperties& all = Properties();
  const auto found = all.ids.find(name);
  if (found != all.ids.end()) return found->second;
  const int id = static_cast<int>(all.names.size());
  all.names.emplace_back(name);
  all.ids.emplace(name, id);
  return id;
}

const std::string& ShaderProperty::name() const {
  return Properties().names[_id];
}

std::shared_ptr<Shader> Shader::Create(std::string name, std::string_view source) {
  std::shared_ptr<Shader> shader = Make<Shader>();
  shader->name(std::move(name));
  std::string common, vertex, fragment;
  std::string* part = &common;
  DrawState state;
  const auto endPass = [&] {
    Pass pass;
    pass.state = state;
    pass.movesVertices = vertex.find("gl_Position") != std::string::npos;
    pass.vertex = std::string(kVertexStart) + common + (vertex.empty() ? std::string(kUsualVertex) : vertex);
    pass.fragment = std::string(kFragmentStart) + common + fragment;
    shader->_passes.push_back(std::move(pass));
    vertex.clear();
    fragment.clear();
    part = &common;
  };
  std::istringstream lines{std::string(source)};
  for (std::string line; std::getline(lines, line);) {
    const bool isMark = line.starts_with("#state") || line.starts_with("#vertex") || line.starts_with("#fragment");
    if (isMark && part == &fragment) endPass();
    if (line.starts_with("#state")) {
      state = {};
      if (!ReadState(line, state)) LogError("Shader " + shader->name() + ": not understood: " + line);
    } else if (line.starts_with("#vertex")) {
      part = &vertex;
    } else if (line.starts_with("#fragment")) {
      part = &fragment;
    } else {
      *part += line;
      *part += '\n';
    }
  }
  if (part == &fragment) endPass();
  if (shader->_passes.empty()) {
    LogError("Shader " + shader->name() + " has no #fragment");
    return nullptr;
  }
  return shader;
}

const std::shared_ptr<Shader>& Shader::Standard() {
  static const std::shared_ptr<Shader> standard =
      Create("standard", "#fragment\nvoid main() { color = Picture(uv) * tint; }\n");
  return standard;
}

Shader::~Shader() {
  RenderDevice::Free(*this);
}

bool Shader::isSupported() const {
  auto& self = const_cast<Shader&>(*this);
  for (int pass = 0; pass < passCount(); ++pass) {
    if (!RenderDevice::Get().Build(self, pass)) return false;
  }
  return true;
}

}  // namespace engine
