#include "engine/render/Graphics.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "engine/render/TextureFormats.h"

namespace engine {

namespace {

const std::shared_ptr<Material>& Copying() {
  static const std::shared_ptr<Material> copying = [] {
    std::shared_ptr<Material> material = Material::Create();
    material->blend(BlendMode::None);
    return material;
  }();
  return copying;
}

void AddQuad(DrawList& list, const Rect& rect, const Texture* texture, const Material& material, int pass) {
  DrawCall& call = list.Continue(&material, texture, DrawCall::Stencil::None, false, pass);
  const Painter::Room room = list.Add(call, 4, 6);
  room.vertices[0] = {{rect.x, rect.y, 0.0f}, {0.0f, 0.0f}};
  room.vertices[1] = {{rect.x, rect.yMax(), 0.0f}, {0.0f, 1.0f}};
  room.vertices[2] = {{rect.xMax(), rect.yMax(), 0.0f}, {1.0f, 1.0f}};
  room.vertices[3] = {{rect.xMax(), rect.y, 0.0f}, {1.0f, 0.0f}};
  uint32_t* corner = room.corners;
  for (const uint32_t number : {0, 1, 2, 0, 2, 3}) *corner++ = room.first + number;
}

// Writes rows of pixels into a texture's copy in memory.
void Write(const std::vector<uint8_t>& rgba, int width, Texture& into, int x, int y) {
  if (!into.isReadable()) {
    LogError("There is no copy in memory to write into: " + into.name());
    return;
  }
  const TextureFormat format = into.options().format;
  uint8_t* place = into.pixels().data() + (static_cast<size_t>(y) * into.width() + x) * BytesPerPixel(format);
  for (size_t read = 0; read < rgba.size(); read += static_cast<size_t>(width) * 4) {
    PackPixels(&rgba[read], width, format, place);
    place += static_cast<size_t>(into.width()) * BytesPerPixel(format);
  }
}

}  // namespace

void Graphics::Clear(RenderTarget& target, const Color& color) {
  RenderDevice::Get().Clear(target, color);
}

void Graphics::DrawTexture(RenderTarget* target, const Rect& rect, const std::shared_ptr<Texture>& texture,
                           const std::shared_ptr<Material>& material, int pass) {
  const Material& look = material ? *material : *Copying();
  if (!target) {
    const Camera* camera = Stage::Get().currentCamera();
    if (!camera) {
      LogError("DrawTexture without a target works only before a camera draws");
      return;
    }
    DrawList& list = *Stage::Get().currentList();
    const glm::vec2 size = camera->pixelRect().size();
    list.BeginView(glm::ortho(0.0f, size.x, 0.0f, size.y)).area = camera->rect();
    AddQuad(list, rect, texture.get(), look, pass);
    return;
  }
  const Stage::Borrowed list;
  list->BeginView(glm::ortho(0.0f, static_cast<float>(target->width()), 0.0f, static_cast<float>(target->height())));
  AddQuad(*list, rect, texture.get(), look, pass);
  RenderDevice::Get().Submit(*list, target);
}

void Graphics::Blit(const std::shared_ptr<Texture>& texture, RenderTarget& target,
                    const std::shared_ptr<Material>& material, int pass) {
  DrawTexture(&target, {0.0f, 0.0f, target.size().x, target.size().y}, texture, material, pass);
}

void Graphics::DrawMesh(RenderTarget& target, const Camera& camera, const Mesh& mesh, const glm::mat4& placement,
                        const std::shared_ptr<Material>& material, int pass) {
  const Stage::Borrowed list;
  list->BeginView(camera.viewProjection());
  Painter painter = Stage::PainterOf(*list, camera);
  painter.pass(pass);
  painter.Draw(material, mesh, placement);
  RenderDevice::Get().Submit(*list, &target);
}

void Graphics::ReadPixels(const RenderTarget& target, const Rect& rect, Texture& into, int x, int y) {
  // Leaves out the parts that lie outside of either picture.
  const auto fit = [](float from, float length, int source, int destination, int& first, int& count) {
    first = std::max(0, static_cast<int>(from));
    count = std::min({static_cast<int>(length), source - first, destination});
  };
  int left, bottom, width, height;
  fit(rect.x, rect.width, target.width(), into.width() - x, left, width);
  fit(rect.y, rect.height, target.height(), into.height() - y, bottom, height);
  if (width <= 0 || height <= 0 || x < 0 || y < 0) return;
  Write(RenderDevice::Get().ReadPixels(target, left, bottom, width, height), width, into, x, y);
}

void Graphics::CopyPixels(const Texture& texture, Texture& into, int x, int y) {
  const std::vector<uint8_t> rgba = RenderDevice::PixelsOf(texture);
  if (x < 0 || y < 0 || x + texture.width() > into.width() || y + texture.height() > into.height()) {
    LogError("CopyPixels: there is no room for " + texture.name());
    return;
  }
  Write(rgba, texture.width(), into, x, y);
}

std::shared_ptr<Texture> Graphics::Snapshot(const RenderTarget& target) {
  std::shared_ptr<Texture> texture = Texture::Create(target.width(), target.height());
  ReadPixels(target, {0.0f, 0.0f, target.size().x, target.size().y}, *texture);
  texture->Apply();
  return texture;
}

void Graphics::DrawScreen(RenderTarget& target) {
  Stage::Get().DrawScreen(target);
}

std::shared_ptr<Texture> Graphics::CaptureScreen(int superSize) {
  const int size = std::max(1, superSize);
  const std::shared_ptr<RenderTarget> target =
      RenderTarget::Create(Screen::width() * size, Screen::height() * size, RenderTarget::Depth::WithDepth);
  DrawScreen(*target);
  return Snapshot(*target);
}

int Graphics::maxTextureSize() {
  return RenderDevice::Get().maxTextureSize();
}

void Graphics::DrawFrame() {
  Stage::Get().DrawFrame();
}

void Graphics::CoverCameras(bool covered) {
  *Stage::areCamerasCovered = covered;
}

}  // namespace engine
