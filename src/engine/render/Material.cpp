#include "engine/render/Material.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Xml.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"

namespace engine {

namespace {

const ShaderProperty kMainTexture("_MainTex");
const ShaderProperty kMainTextureArea("_MainTex_ST");
const ShaderProperty kColor("_Color");

void ReadProperty(Material& material, std::string_view name, const std::string& text) {
  Color color;
  glm::vec4 vector(0.0f);
  if (text.starts_with('#') && Color::Parse(text, color)) {
    material.SetColor(name, color);
    return;
  }
  for (int count = 4; count > 0; --count) {
    if (!field_text::ParseNumbers(text, &vector.x, count)) continue;
    // ParseNumbers would fill a whole vector with a single number. A text without a blank is therefore read as one
    // number.
    if (count > 1 && text.find(' ') == std::string::npos) continue;
    material.SetVector(name, vector);
    return;
  }
  material.SetTexture(name, Assets::Load<Texture>(text));
}

std::shared_ptr<Asset> LoadMaterial(const std::string& path) {
  std::string text, error = "there is no such file";
  Xml file;
  // A material whose file is missing or broken looks like the standard one.
  if (!Assets::ReadFile(path + ".xml", text) || !Xml::Parse(text, file, &error)) {
    LogError("Material " + path + ".xml: " + error);
    return Material::Create();
  }
  std::shared_ptr<Shader> shader;
  if (file.Has("shader")) shader = Assets::Load<Shader>(std::string(file.Attribute("shader")));
  std::shared_ptr<Material> material = Material::Create(std::move(shader));
  material->name(path);
  for (const auto& [name, value] : file.attributes()) {
    const std::string text(value);
    if (name.starts_with('_')) {
      ReadProperty(*material, name, text);
    } else if (name == "mainTexture") {
      material->mainTexture(Assets::Load<Texture>(text));
    } else if (name == "blend") {
      material->blend(FromName<BlendMode>(text));
    } else if (name == "cull") {
      material->cull(FromName<CullMode>(text));
    } else if (name != "shader") {
      LogError("Material " + path + ": not understood: " + std::string(name));
    }
  }
  return material;
}

ENGINE_ASSET_LOADER(Material, LoadMaterial, ".xml")

}  // namespace

const ShaderValues::Value* ShaderValues::Find(int property) const {
  for (const Value& value : _values) {
    if (value.property == property) return &value;
  }
  return nullptr;
}

ShaderValues::Value& ShaderValues::Change(int property) {
  ++_version;
  if (const Value* value = Find(property)) return const_cast<Value&>(*value);
  _values.push_back({property});
  return _values.back();
}

glm::vec4 ShaderValues::GetVector(const ShaderProperty& property) const {
  const Value* value = Find(property.id());
  return value ? value->vector : glm::vec4(0.0f);
}

void ShaderValues::SetVector(const ShaderProperty& property, glm::vec4 vector) {
  const Value* value = Find(property.id());
  if (!value || value->vector != vector) Change(property.id()).vector = vector;
}

Color ShaderValues::GetColor(const ShaderProperty& property) const {
  const glm::vec4 vector = GetVector(property);
  return {vector.x, vector.y, vector.z, vector.w};
}

void ShaderValues::SetColor(const ShaderProperty& property, const Color& color) {
  SetVector(property, {color.r, color.g, color.b, color.a});
}

std::shared_ptr<Texture> ShaderValues::GetTexture(const ShaderProperty& property) const {
  const Value* value = Find(property.id());
  return value ? value->texture : nullptr;
}

void ShaderValues::SetTexture(const ShaderProperty& property, std::shared_ptr<Texture> texture) {
  const Value* value = Find(property.id());
  if (!value || value->texture != texture) Change(property.id()).texture = std::move(texture);
}

void ShaderValues::SetFloatArray(const ShaderProperty& property, std::span<const float> values) {
  Change(property.id()).array.assign(values.begin(), values.end());
}

std::shared_ptr<Material> Material::Create(std::shared_ptr<Shader> shader) {
  std::shared_ptr<Material> material = Make<Material>();
  material->_shader = shader ? std::move(shader) : Shader::Standard();
  material->SetVector(kMainTextureArea, {1.0f, 1.0f, 0.0f, 0.0f});
  material->color(Color::White);
  return material;
}

std::shared_ptr<Material> Material::Copy() const {
  return Make<Material>(*this);
}

std::shared_ptr<Material> Material::CopyOf(const std::shared_ptr<Material>& material) {
  return (material ? material : Standard())->Copy();
}

const std::shared_ptr<Material>& Material::Standard() {
  static PerGame<std::shared_ptr<Material>> standard;
  if (!*standard) *standard = Create();
  return *standard;
}

void Material::shader(std::shared_ptr<Shader> shader) {
  if (shader) _shader = std::move(shader);
}

std::shared_ptr<Texture> Material::mainTexture() const {
  return GetTexture(kMainTexture);
}

void Material::mainTexture(std::shared_ptr<Texture> texture) {
  SetTexture(kMainTexture, std::move(texture));
}

glm::vec2 Material::mainTextureOffset() const {
  const glm::vec4 area = GetVector(kMainTextureArea);
  return {area.z, area.w};
}

void Material::mainTextureOffset(glm::vec2 offset) {
  SetVector(kMainTextureArea, {mainTextureScale(), offset});
}

glm::vec2 Material::mainTextureScale() const {
  return GetVector(kMainTextureArea);
}

void Material::mainTextureScale(glm::vec2 scale) {
  SetVector(kMainTextureArea, {scale, mainTextureOffset()});
}

Color Material::color() const {
  return GetColor(kColor);
}

void Material::color(const Color& color) {
  SetColor(kColor, color);
}

DrawState Material::state(int pass) const {
  DrawState state = _shader->state(pass);
  if (_blend) state.blend = *_blend;
  if (_cull) state.cull = *_cull;
  return state;
}

ShaderValues& Material::Globals() {
  static PerGame<ShaderValues> globals;
  return *globals;
}

}  // namespace engine
