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

// Draws into render targets, and reads pixels from them. Each call takes effect at once and needs no display.
// Rectangles are in pixels from the lower left.
class Graphics {
 public:
  static void Clear(RenderTarget& target, const Color& color = Color::Clear);

  // Draws a texture into a rectangle of the target, with a pass of the material's shader. Without a material, the
  // texture's pixels replace those of the target. A listener to a camera's beforeDraw can leave out the target, to draw
  // the background of that camera.
  static void DrawTexture(RenderTarget* target, const Rect& rect, const std::shared_ptr<Texture>& texture,
                          const std::shared_ptr<Material>& material = nullptr, int pass = 0);
  // Draws a texture over a whole target, like DrawTexture.
  static void Blit(const std::shared_ptr<Texture>& texture, RenderTarget& target,
                   const std::shared_ptr<Material>& material = nullptr, int pass = 0);
  // Draws a mesh over the target's present picture, as the camera sees the mesh.
  static void DrawMesh(RenderTarget& target, const Camera& camera, const Mesh& mesh, const glm::mat4& placement,
                       const std::shared_ptr<Material>& material, int pass = 0);

  // Copies pixels of a target to the place x, y in a texture's copy in memory. Call Apply to show them.
  static void ReadPixels(const RenderTarget& target, const Rect& rect, Texture& into, int x = 0, int y = 0);
  // Copies a whole texture to the place x, y in another texture's copy in memory. Slow when the first texture has
  // neither a copy in memory nor a file.
  static void CopyPixels(const Texture& texture, Texture& into, int x, int y);
  // Makes a texture with the picture of a target.
  static std::shared_ptr<Texture> Snapshot(const RenderTarget& target);
  // Draws the whole screen into a target. The target must have a depth buffer.
  static void DrawScreen(RenderTarget& target);
  // Makes a texture with the picture of the screen, `superSize` times as large.
  static std::shared_ptr<Texture> CaptureScreen(int superSize = 1);

  static int maxTextureSize();

  // Draws all cameras and overlays and shows the new picture. Called once in each frame. Does nothing when the picture
  // would look like the last one.
  static void DrawFrame();
  // While `covered` is true, only overlays are drawn. Set it when overlays hide everything that cameras see.
  static void CoverCameras(bool covered);
};

}  // namespace engine
