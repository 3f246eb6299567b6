#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// Stands in for the UI manager where a test only needs a canvas. It shows nothing.
class StillUI : public ZAVUIManager {
 public:
  static engine::Ref<StillUI> Create() {
    return engine::SceneObject::Create("UI", nullptr, engine::SceneObject::Shape::Rectangle)->AddComponent<StillUI>();
  }

  engine::Ref<engine::RectTransform> uiRoot() const override { return rectTransform(); }
  engine::Ref<engine::Camera> uiCamera() const override { return camera; }
  engine::Ref<engine::Canvas> uiRootCanvas() const override { return GetComponent<engine::Canvas>(); }
  glm::vec2 GetCanvasSize() const override { return uiRoot()->size(); }
  glm::vec2 GetCanvasScaleFactor() const override { return engine::Screen::size() / GetCanvasSize(); }

  void DoFirstUpdate() override {}
  void DoUpdate(ZORTimeVals) override {}
  void SaveMyData(ZAVIStorageWriter&) override {}
  void LoadMyData(ZAVIStorageReader&) override {}

  engine::Ref<engine::Camera> camera;
};

}  // namespace ZOR
