#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "engine/render/Shader.h"

namespace engine {

class Texture;

// Values for the properties of a shader. A property without a value is 0, and a texture without a value is white.
class ShaderValues {
 public:
  float GetFloat(const ShaderProperty& property) const { return GetVector(property).x; }
  void SetFloat(const ShaderProperty& property, float value) { SetVector(property, {value, 0.0f, 0.0f, 0.0f}); }
  glm::vec4 GetVector(const ShaderProperty& property) const;
  void SetVector(const ShaderProperty& property, glm::vec4 value);
  Color GetColor(const ShaderProperty& property) const;
  void SetColor(const ShaderProperty& property, const Color& color);
  std::shared_ptr<Texture> GetTexture(const ShaderProperty& property) const;
  void SetTexture(const ShaderProperty& property, std::shared_ptr<Texture> texture);
  void SetFloatArray(const ShaderProperty& property, std::span<const float> values);
  bool Has(const ShaderProperty& property) const { return Find(property.id()) != nullptr; }

 private:
  friend class RenderDevice;

  struct Value {
    int property;
    glm::vec4 vector{0.0f};
    std::shared_ptr<Texture> texture;
    std::vector<float> array;
  };
  const Value* Find(int property) const;
  Value& Change(int property);

  std::vector<Value> _values;
  uint32_t _version = 1;  // changes whenever a value is set
};

// How a surface looks: a shader, and values for its properties. Many renderers may share a material; material() of a
// renderer makes a copy for that renderer alone. Materials are made by code, or stand in assets/materials/NAME.xml:
//
//   <Material shader="shaders/card" mainTexture="cards/atlas" blend="Add" _Tint="0.68 0.82 0.78" _Mask="ui/mask"/>
//
// Attributes that begin with "_" are properties: numbers, a colour, or the path of a texture.
class Material final : public Asset, public ShaderValues {
 public:
  // Uses the standard shader when none is given.
  static std::shared_ptr<Material> Create(std::shared_ptr<Shader> shader = nullptr);
  std::shared_ptr<Material> Copy() const;
  // A copy of the material, or of the standard one when there is none.
  static std::shared_ptr<Material> CopyOf(const std::shared_ptr<Material>& material);
  // The material of all renderers that have none of their own.
  static const std::shared_ptr<Material>& Standard();

  const std::shared_ptr<Shader>& shader() const { return _shader; }
  void shader(std::shared_ptr<Shader> shader);

  // The texture of the property `_MainTex`, and how it is placed on the surface.
  std::shared_ptr<Texture> mainTexture() const;
  void mainTexture(std::shared_ptr<Texture> texture);
  glm::vec2 mainTextureOffset() const;
  void mainTextureOffset(glm::vec2 offset);
  glm::vec2 mainTextureScale() const;
  void mainTextureScale(glm::vec2 scale);

  // The property `_Color`, by which vertex colours are multiplied.
  Color color() const;
  void color(const Color& color);

  // These replace the shader's own settings.
  void blend(std::optional<BlendMode> blend) { _blend = blend; }
  void cull(std::optional<CullMode> cull) { _cull = cull; }
  DrawState state(int pass = 0) const;

  // Values for all materials that don't set them themselves.
  static ShaderValues& Globals();

 private:
  std::shared_ptr<Shader> _shader;
  std::optional<BlendMode> _blend;
  std::optional<CullMode> _cull;
};

}  // namespace engine
