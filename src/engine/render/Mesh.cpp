#include "engine/render/Mesh.h"

#include <bit>
#include <cctype>
#include <charconv>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Xml.h"

namespace engine {

namespace {

// Reads a list of items that consist of numbers. The list ends where the text is broken.
template <class Number, class Item>
void ReadList(std::string_view text, std::vector<Item>& list) {
  constexpr size_t kParts = sizeof(Item) / sizeof(Number);
  static_assert(kParts * sizeof(Number) == sizeof(Item));
  Number parts[kParts];
  size_t count = 0;
  const char* place = text.data();
  const char* end = place + text.size();
  while (true) {
    while (place != end && std::isspace(static_cast<unsigned char>(*place))) ++place;
    const auto [next, error] = std::from_chars(place, end, parts[count]);
    if (error != std::errc()) break;
    place = next;
    if (++count < kParts) continue;
    list.push_back(std::bit_cast<Item>(parts));
    count = 0;
  }
}

std::shared_ptr<Asset> LoadMesh(const std::string& path) {
  std::string text, error;
  Xml file;
  if (!Assets::ReadFile(path + ".xml", text)) return nullptr;
  if (!Xml::Parse(text, file, &error)) {
    LogError("Mesh " + path + ": " + error);
    return nullptr;
  }
  std::shared_ptr<Mesh> mesh = Mesh::Create(path);
  ReadList<float>(file.Attribute("vertices"), mesh->vertices());
  ReadList<uint32_t>(file.Attribute("triangles"), mesh->triangles());
  ReadList<float>(file.Attribute("uv"), mesh->uv(0));
  ReadList<float>(file.Attribute("uv2"), mesh->uv(1));
  ReadList<float>(file.Attribute("uv3"), mesh->uv(2));
  ReadList<float>(file.Attribute("uv4"), mesh->uv(3));
  ReadList<float>(file.Attribute("colors"), mesh->colors());
  ReadList<float>(file.Attribute("normals"), mesh->normals());
  ReadList<float>(file.Attribute("bindPoses"), mesh->bindPoses());
  std::vector<glm::ivec4> bones;
  std::vector<glm::vec4> weights;
  ReadList<int>(file.Attribute("bones"), bones);
  ReadList<float>(file.Attribute("weights"), weights);
  for (size_t i = 0; i < std::min(bones.size(), weights.size()); ++i) {
    mesh->boneWeights().push_back({bones[i], weights[i]});
  }
  mesh->triangles().resize(mesh->triangles().size() / 3 * 3);
  mesh->RecalculateBounds();
  return mesh;
}

ENGINE_ASSET_LOADER(Mesh, LoadMesh, ".xml")

}  // namespace

std::shared_ptr<Mesh> Mesh::Create(std::string name) {
  std::shared_ptr<Mesh> mesh = Make<Mesh>();
  mesh->name(std::move(name));
  return mesh;
}

std::shared_ptr<Mesh> Mesh::Copy() const {
  return Make<Mesh>(*this);
}

void Mesh::RecalculateBounds() {
  _bounds = {};
  if (_vertices.empty()) return;
  glm::vec3 min = _vertices.front(), max = min;
  for (const glm::vec3& vertex : _vertices) {
    min = glm::min(min, vertex);
    max = glm::max(max, vertex);
  }
  _bounds = Bounds::FromCorners(min, max);
}

void Mesh::Clear() {
  _vertices.clear();
  _triangles.clear();
  for (std::vector<glm::vec2>& uv : _uv) uv.clear();
  _colors.clear();
  _normals.clear();
  _boneWeights.clear();
  _bindPoses.clear();
  _bounds = {};
}

}  // namespace engine
