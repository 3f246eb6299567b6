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

// A program for the graphics device, written in GLSL ES 3.00. Assets::Load<Shader>("shaders/card") reads it from
// assets/shaders/card.glsl. Lines that begin with "#" divide such a file:
//
//   #state cull=Back blend=Add depth  see DrawState; without this line: blended by alpha, both sides shown
//   uniform float _Glow;              both stages can use this
//   #vertex                           without this part, vertices are placed as usual
//   void main() { Place(); }
//   #fragment
//   void main() { color = Picture(uv) * tint; }
//
// Lines before the first #vertex or #fragment belong to all passes. Each #fragment ends a pass. Every uniform is a
// property of the material. All colours are multiplied by alpha, also those of textures. Every shader can use:
//
//   Picture(place)             the colour of `_MainTex` at a place
//   BiasedPicture(place)       that colour with the texture's mipMapBias, which takes more time
//   _Time                      seconds
//   uv, uv2                    places in textures, passed from the vertex stage to the fragment stage
//   tint, plainTint            the vertex colour times `_Color`; plainTint isn't multiplied by alpha
//   vertex, vertexUv, vertexUv2, vertexUv3, vertexUv4, vertexNormal, vertexColor    only in the vertex stage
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
    int unit;  // number of the texture unit; -1 if the value isn't a texture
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
