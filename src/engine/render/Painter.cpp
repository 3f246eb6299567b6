#include "engine/render/Painter.h"

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/RenderDevice.h"

namespace engine {

DrawCall& Painter::Call(const MaterialRef& material, const TextureRef& texture, bool hasExtras) {
  const Material* look = material ? material.get() : Material::Standard().get();
  const Texture* picture = texture.get();
  auto stencil = static_cast<DrawCall::Stencil>(_mask);
  if (_maskMaterial) {
    if (!picture) picture = look->mainTexture().get();
    look = _maskMaterial;
    stencil = DrawCall::Stencil::Write;
  }
  return _list.Continue(look, picture, stencil, hasExtras, _maskMaterial ? 0 : _pass);
}

Painter::Room Painter::Make(const MaterialRef& material, const TextureRef& texture, size_t vertexCount,
                            size_t cornerCount) {
  return _list.Add(Call(material, texture, false), vertexCount, cornerCount);
}

Vertex* Painter::MakeQuads(const MaterialRef& material, const TextureRef& texture, size_t count) {
  const Room room = Make(material, texture, count * 4, count * 6);
  uint32_t* corner = room.corners;
  for (uint32_t first = room.first; first < room.first + count * 4; first += 4) {
    for (const uint32_t number : {0, 1, 2, 0, 2, 3}) *corner++ = first + number;
  }
  return room.vertices;
}

void Painter::Draw(const MaterialRef& material, const TextureRef& texture, std::span<const Vertex> vertices,
                   std::span<const uint32_t> triangles, const glm::mat4& placement) {
  if (triangles.empty()) return;
  const Room room = Make(material, texture, vertices.size(), triangles.size());
  for (size_t i = 0; i < vertices.size(); ++i) {
    room.vertices[i] = vertices[i];
    room.vertices[i].position = glm::vec3(placement * glm::vec4(vertices[i].position, 1.0f));
  }
  for (size_t i = 0; i < triangles.size(); ++i) room.corners[i] = room.first + triangles[i];
}

void Painter::Draw(const MaterialRef& material, const Mesh& mesh, const glm::mat4& placement, const Color& tint) {
  const size_t count = mesh.vertices().size();
  if (count == 0 || mesh.triangles().empty()) return;
  const bool hasExtras = (mesh.uv(2).size() == count || mesh.uv(3).size() == count || mesh.normals().size() == count) &&
                         material && !_maskMaterial && RenderDevice::Get().UsesExtras(*material->shader(), _pass);
  const Room room = _list.Add(Call(material, nullptr, hasExtras), count, mesh.triangles().size());
  const auto valueOf = [count](const auto& list, size_t i) {
    return list.size() == count ? list[i] : typename std::remove_cvref_t<decltype(list)>::value_type(0.0f);
  };
  const bool isColored = mesh.colors().size() == count;
  const Color32 plain(tint);
  for (size_t i = 0; i < count; ++i) {
    room.vertices[i] = {glm::vec3(placement * glm::vec4(mesh.vertices()[i], 1.0f)), valueOf(mesh.uv(0), i),
                        valueOf(mesh.uv(1), i), isColored ? Color32(mesh.colors()[i] * tint) : plain};
  }
  for (size_t i = 0; i < mesh.triangles().size(); ++i) {
    room.corners[i] = room.first + std::min<uint32_t>(mesh.triangles()[i], static_cast<uint32_t>(count) - 1);
  }
  if (!hasExtras) return;
  const size_t before = _list.extras.size();
  VertexExtras* extras = _list.extras.Add(room.first + count - before);
  std::fill(extras, extras + (room.first - before), VertexExtras{});
  extras += room.first - before;
  const glm::mat3 turn(placement);
  for (size_t i = 0; i < count; ++i) {
    extras[i] = {valueOf(mesh.uv(2), i), valueOf(mesh.uv(3), i), turn * valueOf(mesh.normals(), i)};
  }
}

}  // namespace engine
