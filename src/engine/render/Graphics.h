#pragma once

#include <glm/mat4x4.hpp>
#include <memory>
#include <string>

#include "engine/core/Geometry.h"

namespace engine {

class Camera;
class Material;
class Mesh;
class RenderTarget;
class Texture;

// Drawing apart from scenes: into targets, and reading them back. All of it happens at once and needs no display.
// Rectangles are in pixels from the lower left.
class Graphics {
 public:
  static void Clear(RenderTarget& target, const Color& color = Color::Clear);

  // Draws a texture through a material's pass into a rectangle of a target. Without a material its pixels replace those
  // that are there. Without a target, while a camera's beforeDraw runs: behind what that camera draws.
  static void DrawTexture(RenderTarget* target, const Rect& rect, const std::shared_ptr<Texture>& texture,
                          const std::shared_ptr<Material>& material = nullptr, int pass = 0);
  // The same over the whole target.
  static void Blit(const std::shared_ptr<Texture>& texture, RenderTarget& target,
                   const std::shared_ptr<Material>& material = nullptr, int pass = 0);
  // Draws a mesh as a camera sees it into a target, which keeps its picture.
  static void DrawMesh(RenderTarget& target, const Camera& camera, const Mesh& mesh, const glm::mat4& placement,
                       const std::shared_ptr<Material>& material, int pass = 0);

  // Copies pixels of a target into a texture's copy in memory, at x and y. Apply shows them.
  static void ReadPixels(const RenderTarget& target, const Rect& rect, Texture& into, int x = 0, int y = 0);
  // Copies all of another texture, which need not be readable. Its pixels are only read from the graphics device when
  // neither memory nor its file has them.
  static void CopyPixels(const Texture& texture, Texture& into, int x, int y);
  // A new texture with the target's picture.
  static std::shared_ptr<Texture> Snapshot(const RenderTarget& target);
  // What the screen shows, drawn anew. The target needs depth.
  static void DrawScreen(RenderTarget& target);
  // A texture of it; larger when asked.
  static std::shared_ptr<Texture> CaptureScreen(int superSize = 1);

  static int maxTextureSize();

  // The frame's step of drawing: all cameras, overlays, and the new picture on the screen. A frame that would look like
  // the last one is not drawn again.
  static void DrawFrame();
  // Says that overlays hide all that cameras see. Then that isn't drawn, but kept ready to be shown without delay.
  static void CoverCameras(bool covered);
};

}  // namespace engine
