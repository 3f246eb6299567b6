#include <algorithm>
#include <cmath>
#include <filesystem>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/ExrFile.h"
#include "engine/render/Graphics.h"
#include "engine/render/Mesh.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/ui/Image.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

using engine::Color;
using engine::Rect;
using engine::Screen;

namespace {

constexpr float kUsualDpi = 240.0f;

bool WriteImage(const std::string& path, const std::string& bytes) {
  return engine::Guard("Saving " + path, [&] {
    if (bytes.empty()) throw std::runtime_error("nothing to save");
    engine::ReplaceFile(path, bytes);
  });
}

}  // namespace

float ZORUtil::GetScreenDPI() {
  return Screen::dpi() > 0.0f ? Screen::dpi() : kUsualDpi;
}

float ZORUtil::GetScreenVectorLengthInches(float screenX, float screenY) {
  return std::hypot(screenX, screenY) / GetScreenDPI();
}

float ZORUtil::GetScreenDiagonal() {
  return GetScreenVectorLengthInches(Screen::size().x, Screen::size().y);
}

float ZORUtil::GetScreenAspectRatio() {
  const glm::vec2 size = Screen::size();
  return std::max(size.x, size.y) / std::min(size.x, size.y);
}

bool ZORUtil::IsDeviceTablet() {
  return GetScreenDiagonal() >= (GetScreenAspectRatio() < 1.4f ? 5.0f : 7.0f);
}

Rect ZORUtil::GetSafeAreaRect() {
  return Screen::safeArea();
}

Rect ZORUtil::GetSafeAreaInWorldSpace() {
  const Rect safe = GetSafeAreaRect();
  const glm::vec3 center =
      ZORGameManagerBase::instance()->gameCamera->ScreenToWorldPoint(glm::vec3(safe.center(), 0.0f));
  return CreateRectWithSizeAndCenter(safe.size(), center);
}

Rect ZORUtil::GetSafeAreaInUISpace() {
  const Rect safe = GetSafeAreaRect();
  const glm::vec2 scale = ZAVUIManagerBase::instance()->GetCanvasScaleFactor();
  return {safe.x / scale.x, safe.y / scale.y, safe.width / scale.x, safe.height / scale.y};
}

bool ZORUtil::DeviceHasSafeArea() {
  const Rect safe = GetSafeAreaRect();
  return !Approximately({safe.min(), 0.0f}, glm::vec3(0.0f)) ||
         !Approximately({safe.size(), 0.0f}, {Screen::size(), 0.0f});
}

void ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(engine::RectTransform& argRectTransform) {
  const Rect safe = GetSafeAreaInUISpace();
  argRectTransform.offsetMin(safe.min());
  argRectTransform.offsetMax(safe.max() - ZAVUIManagerBase::instance()->GetCanvasSize());
}

std::shared_ptr<engine::Mesh> ZORUtil::CreateSimpleQuadMesh(float width, float height) {
  std::shared_ptr<engine::Mesh> mesh = engine::Mesh::Create();
  CreateSimpleQuadMesh(*mesh, width, height, DEFAULT_UV_RECT);
  return mesh;
}

void ZORUtil::CreateSimpleQuadMesh(engine::Mesh& argMesh, float width, float height, const Rect& argCoordinates) {
  SetQuadMeshSize(argMesh, width, height);
  SetQuadMeshUVs(argMesh, argCoordinates);
  argMesh.triangles({0, 1, 2, 3, 2, 1});
  argMesh.normals(std::vector<glm::vec3>(4, {0.0f, 0.0f, -1.0f}));
}

std::shared_ptr<engine::Mesh> ZORUtil::DuplicateMesh(const engine::Mesh& original) {
  const std::shared_ptr<engine::Mesh> copy = engine::Mesh::Create(original.name() + "_copy");
  copy->vertices(original.vertices());
  copy->triangles(original.triangles());
  copy->uv(original.uv());
  copy->normals(original.normals());
  copy->colors(original.colors());
  copy->RecalculateBounds();
  return copy;
}

void ZORUtil::SetQuadMeshSize(engine::Mesh& argMesh, float argWidth, float argHeight) {
  const float x = argWidth * 0.5f, y = argHeight * 0.5f;
  argMesh.vertices({{-x, -y, 0.0f}, {-x, y, 0.0f}, {x, -y, 0.0f}, {x, y, 0.0f}});
  argMesh.RecalculateBounds();
}

void ZORUtil::SetQuadMeshUVs(engine::Mesh& argMesh, const Rect& argCoordinates, int32_t uvIndex) {
  if (uvIndex < 0 || uvIndex == 1 || uvIndex > 4) {
    ZORLogger::LogErrorFormat("Unsupported uvIndex supplied to SetQuadMeshUVs(): {0}", uvIndex);
    return;
  }
  const Rect& r = argCoordinates;
  argMesh.uv({{r.x, r.y}, {r.x, r.yMax()}, {r.xMax(), r.y}, {r.xMax(), r.yMax()}}, std::max(uvIndex - 1, 0));
}

void ZORUtil::SetVertexColor(engine::Mesh& argMesh, const Color& argColor) {
  argMesh.colors().assign(argMesh.vertices().size(), argColor);
}

void ZORUtil::ExpandRectToContainRect(Rect& rectA, const Rect& rectB) {
  rectA = Rect::FromCorners(glm::min(rectA.min(), rectB.min()), glm::max(rectA.max(), rectB.max()));
}

Rect ZORUtil::CreateRectWithSizeAndCenter(glm::vec2 size, glm::vec2 center) {
  return Rect::FromCorners(center - size * 0.5f, center + size * 0.5f);
}

float ZORUtil::DistPointRect(glm::vec2 point, const Rect& rect) {
  return glm::distance(point, glm::clamp(point, rect.min(), rect.max()));
}

bool ZORUtil::IsPointInsideRect(glm::vec2 p, float minX, float maxX, float minY, float maxY) {
  return p.x > minX && p.x < maxX && p.y > minY && p.y < maxY;
}

bool ZORUtil::Approximately(float argNumA, float argNumB, float argEpsilon) {
  return std::abs(argNumA - argNumB) < argEpsilon;
}

bool ZORUtil::Approximately(glm::vec3 argVecA, glm::vec3 argVecB, float argEpsilon) {
  return Approximately(argVecA.x, argVecB.x, argEpsilon) && Approximately(argVecA.y, argVecB.y, argEpsilon) &&
         Approximately(argVecA.z, argVecB.z, argEpsilon);
}

float ZORUtil::TranslateRange(float argValue, float fromMin, float fromMax, float toMin, float toMax) {
  return MapValueUnclamped(argValue, fromMin, fromMax, toMin, toMax);
}

float ZORUtil::InverseLerpUnclamped(float a, float b, float value) {
  return a == b ? 0.0f : static_cast<float>((static_cast<double>(value) - a) / (static_cast<double>(b) - a));
}

float ZORUtil::MapValueUnclamped(float x, float inA, float inB, float outA, float outB) {
  return outA + (outB - outA) * InverseLerpUnclamped(inA, inB, x);
}

float ZORUtil::MapValueClamped(float x, float inA, float inB, float outA, float outB) {
  return outA + (outB - outA) * std::clamp(InverseLerpUnclamped(inA, inB, x), 0.0f, 1.0f);
}

float ZORUtil::CalculateCameraVerticalFieldOfView(float distance, float planeHeight) {
  return glm::degrees(2.0f * std::atan(planeHeight / (2.0f * distance)));
}

float ZORUtil::CalculateCameraDistance(float vFov, float planeHeight) {
  return planeHeight / (2.0f * std::tan(glm::radians(vFov) / 2.0f));
}

bool ZORUtil::SaveOutImage(const std::string& argImagePath, ZORImageFormats argFormat,
                           engine::Texture& argImageToSave) {
  std::filesystem::path path = argImagePath;
  switch (argFormat) {
    case ZORImageFormats::EXR:
      return WriteImage(path.replace_extension(".exr"), engine::EncodeToExr(argImageToSave));
    case ZORImageFormats::PNG:
      return WriteImage(path.replace_extension(".png"), argImageToSave.EncodeToPng());
    case ZORImageFormats::JPG:
      return WriteImage(path.replace_extension(".jpg"), argImageToSave.EncodeToJpeg(100));
  }
  return false;
}

bool ZORUtil::TakeScreenshot(const std::string& argFileName, int32_t argSuperSize) {
  return WriteImage(argFileName, engine::Graphics::CaptureScreen(argSuperSize)->EncodeToPng());
}

bool ZORUtil::TakeScreenshot(engine::Camera& argScreenshotCamera, const std::string& argFileName) {
  const std::shared_ptr<engine::RenderTarget> before = argScreenshotCamera.targetTexture();
  const std::shared_ptr<engine::RenderTarget> picture = engine::RenderTarget::Create(
      argScreenshotCamera.pixelWidth(), argScreenshotCamera.pixelHeight(), engine::RenderTarget::Depth::WithDepth);
  argScreenshotCamera.targetTexture(picture);
  argScreenshotCamera.Render();
  argScreenshotCamera.targetTexture(before);
  return WriteImage(argFileName, engine::Graphics::Snapshot(*picture)->EncodeToPng());
}

glm::vec2 ZORUtil::GetDisplayedSize(const engine::Image& argImage) {
  const glm::vec2 size = argImage.rectTransform()->size();
  if (!argImage.preserveAspect() || !argImage.sprite()) return size;
  const glm::vec2 picture = argImage.sprite()->rect().size();
  return size.x > size.y ? glm::vec2(picture.x * size.y / picture.y, size.y)
                         : glm::vec2(size.x, picture.y * size.x / picture.x);
}

std::string ZORUtil::GetFullPath(const engine::Transform& argTransform) {
  const auto parent = argTransform.parent();
  return parent ? GetFullPath(*parent) + "/" + argTransform.name() : argTransform.name();
}

void ZORUtil::SetObjectsActive(const std::vector<engine::Ref<engine::SceneObject>>& argObjects, bool argIsActive) {
  for (const engine::Ref<engine::SceneObject>& object : argObjects) {
    if (object) object->SetActive(argIsActive);
  }
}

void ZORUtil::SetActiveAndInactiveObjects(const std::vector<engine::Ref<engine::SceneObject>>& argToActivateObjects,
                                          const std::vector<engine::Ref<engine::SceneObject>>& argToDeactivateObjects,
                                          bool argIsActive) {
  SetObjectsActive(argToActivateObjects, argIsActive);
  SetObjectsActive(argToDeactivateObjects, !argIsActive);
}

Color ZORUtil::GetRandomColor(float argMinVal, float argMaxVal) {
  engine::Random& random = engine::Random::General();
  Color color;
  color.r = random.NextFloat(argMinVal, argMaxVal);
  color.g = random.NextFloat(argMinVal, argMaxVal);
  color.b = random.NextFloat(argMinVal, argMaxVal);
  return color;
}

}  // namespace ZOR
