#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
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

// How triangles of a pass are combined with the picture.
struct DrawState {
  BlendMode blend = BlendMode::Alpha;
  CullMode cull = CullMode::None;
  bool depth = false;      // nearer triangles hide farther ones
  bool alphaOnly = false;  // writes only the alpha of the picture, not its colour
  bool operator==(const DrawState&) const = default;
};

// The name of a shader's property as a number. Make a ShaderProperty once and keep it, since looking up the name takes
// time.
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
// 3.00. Lines that begin with a mark part a file:
//
//   #state cull=Back blend=Add depth  see DrawState; left out: blended by alpha, both sides shown
//   uniform float _Glow;              what both stages know
//   #vertex                           left out: the usual placement of vertices
//   void main() { Place(); }
//   #fragment
//   void main() { color = Picture(uv) * tint; }
//
// What stands before the first #vertex or #fragment belongs to all passes; each #fragment ends a pass. Every uniform is
// a property of the material. Given are `_MainTex`, read by Picture(place) or, with the texture's bias, which costs
// time, by BiasedPicture(place); `_Time` (seconds); and between the stages `uv`, `uv2`, `tint` (the vertex colour times
// `_Color`, multiplied by alpha) and `plainTint` (not multiplied). Vertex stages read `vertex`, `vertexUv`,
// `vertexUv2`, `vertexUv3`, `vertexUv4`, `vertexNormal` and `vertexColor`. All colours that go in and out are
// multiplied by alpha, those of textures too.
class Shader final : public Asset {
 public:
  static std::shared_ptr<Shader> Create(std::string name, std::string_view source);
  // The shader of all sprites, meshes and particles without a material. It shows the texture, multiplied by the vertex
  // colour.
  static const std::shared_ptr<Shader>& Standard();
  ~Shader() override;

  int passCount() const { return static_cast<int>(_passes.size()); }
  const DrawState& state(int pass = 0) const { return _passes[pass].state; }
  // False when the graphics device can't build the shader. The error is logged, and the shader draws nothing.
  bool isSupported() const;

 private:
  friend class RenderDevice;

  struct Uniform {
    int property;
    int location;
    uint32_t type;
    int count;
    int unit;  // number of the texture's unit
  };
  struct Pass {
    DrawState state;
    std::string vertex, fragment;
    uint32_t program = 0;
    bool isBroken = false;
    bool movesVertices = false;  // the pass has a vertex stage of its own
    bool usesTime = false;
    bool usesExtras = false;  // reads the values in VertexExtras
    int viewProjection = -1;
    int time = -1;
    int bias = -1;
    std::vector<Uniform> uniforms;
    uint64_t material = 0;  // id of the material whose values the program has now
    uint64_t values = 0;
  };

  std::vector<Pass> _passes;
};

}  // namespace engine
