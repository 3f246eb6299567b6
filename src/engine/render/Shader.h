#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"

namespace engine {

enum class BlendMode : int32_t { None, Alpha, Add, Multiply, Screen };
enum class CullMode : int32_t { None, Back, Front };

constexpr auto NamesOf(BlendMode) {
  return Names<BlendMode>({{"None", BlendMode::None},
                           {"Alpha", BlendMode::Alpha},
                           {"Add", BlendMode::Add},
                           {"Multiply", BlendMode::Multiply},
                           {"Screen", BlendMode::Screen}});
}
constexpr auto NamesOf(CullMode) {
  return Names<CullMode>({{"None", CullMode::None}, {"Back", CullMode::Back}, {"Front", CullMode::Front}});
}

// How triangles of a shader's pass meet the picture.
struct DrawState {
  BlendMode blend = BlendMode::Alpha;
  CullMode cull = CullMode::None;
  bool depth = false;      // hidden by what stands before it, and hides what comes later
  bool alphaOnly = false;  // writes the picture's alpha and leaves its colour
  bool operator==(const DrawState&) const = default;
};

// The name of a shader's property as a number. Made once, where the class that sets it is set up.
class ShaderProperty {
 public:
  template <class Name>
  requires std::is_convertible_v<const Name&, std::string_view> ShaderProperty(const Name& name) : _id(IdOf(name)) {}
  int id() const { return _id; }
  const std::string& name() const;
  bool operator==(const ShaderProperty&) const = default;

 private:
  static int IdOf(std::string_view name);
  int _id;
};

// A program for the graphics device, from assets/shaders/NAME.glsl (Assets::Load<Shader>("shaders/card")), in GLSL ES
// 3.00. What a file holds, in this order, parted by lines that begin with a mark:
//
//   #state cull=Back blend=Alpha      how it is drawn, see DrawState: also "depth", "alphaOnly"; left out: as above
//   uniform float _Glow;              what both stages know
//   #vertex                           left out: the usual placement of vertices
//   void main() { Place(); }
//   #fragment
//   void main() { color = texture(_MainTex, uv) * tint; }
//
// Further passes repeat the marks. Every uniform is a property of the material. Given are: `_MainTex`, `_Time`
// (seconds, also in vec4 of other paces), and between the stages `uv`, `uv2`, `tint` (the vertex colour, times alpha)
// and `vertexColor` (plain). Vertex stages read `vertex`, `vertexUv` … `vertexUv4`, `vertexNormal`. All colours are
// multiplied by alpha, those of textures too.
class Shader final : public Asset {
 public:
  static std::shared_ptr<Shader> Create(std::string name, std::string_view source);
  ~Shader() override;

  int passCount() const { return static_cast<int>(_passes.size()); }
  const DrawState& state(int pass = 0) const { return _passes[pass].state; }
  // False when the device could not build it; the error was logged and nothing is drawn with it.
  bool isSupported();

 private:
  friend class RenderDevice;
  struct Uniform {
    int property;
    int location;
    int type;
    int count;
    int unit;  // of textures
  };
  struct Pass {
    DrawState state;
    std::string vertex, fragment;
    uint32_t program = 0;
    bool isBroken = false;
    bool usesTime = false;
    int viewProjection = -1;
    std::vector<Uniform> uniforms;
    uint64_t lastMaterial = 0;  // whose values it holds
    uint32_t lastVersion = 0;
  };

  std::vector<Pass> _passes;
};

}  // namespace engine
