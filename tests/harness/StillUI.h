#pragma once

#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// A UI manager for tests that run no game. Nothing updates it unless the test does.
class StillUI : public ZAVUIManager {
 public:
  static engine::Ref<StillUI> Create() {
    const auto object = engine::SceneObject::Create("UI", nullptr, engine::SceneObject::Shape::Rectangle);
    const engine::Ref<StillUI> ui = object->AddComponent<StillUI>();
    ui->uiRoot = ui->rectTransform();
    ui->uiRootCanvas.item1 = object->AddComponent<engine::Canvas>();
    ui->uiRootCanvas.item1->mode(engine::CanvasMode::World);
    ui->uiRoot->position({});
    ui->uiRoot->localScale({1.0f, 1.0f, 1.0f});
    ui->uiRoot->SetSize(GetCanvasSize());
    return ui;
  }

  const ZORLazyLoadingDefinitions& prefabDefs() const override { return definitions; }
  void ShowSettingsMenu() override {}

  ZORLazyLoadingDefinitions definitions;
};

}  // namespace ZOR
