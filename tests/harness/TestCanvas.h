#pragma once

#include <gtest/gtest.h>

#include <string>

#include "engine/core/Geometry.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerSystem.h"
#include "harness/Game.h"

// A canvas that takes touches. It is 1000 units wide and high and fills a screen of 1000 x 1000 pixels, with its lower
// left corner at 0,0.
class TestCanvas : public testing::Test {
 protected:
  TestCanvas() {
    engine::SceneObject::Create("Pointers")->AddComponent<engine::PointerSystem>();
    camera->backgroundColor(engine::Color::Black);
    canvas->worldCamera(camera);
  }

  // Creates an object at this place in its parent, counted from the parent's lower left corner.
  static engine::Ref<engine::SceneObject> Add(engine::Ref<engine::SceneObject> parent, const engine::Rect& place,
                                              std::string name = "Object") {
    const auto object = engine::SceneObject::Create(std::move(name), parent->transform());
    const auto rectangle = object->rectTransform();
    rectangle->SetInsetFromEdge(engine::Edge::Left, place.x, place.width);
    rectangle->SetInsetFromEdge(engine::Edge::Bottom, place.y, place.height);
    return object;
  }
  engine::Ref<engine::SceneObject> Add(const engine::Rect& place, std::string name = "Object") {
    return Add(canvas->object(), place, std::move(name));
  }
  template <class T>
  engine::Ref<T> Add(const engine::Rect& place) {
    return Add(place)->template AddComponent<T>();
  }

  Game game{{}, {.width = 1000, .height = 1000}};
  engine::Ref<engine::Camera> camera = engine::SceneObject::Create("Main Camera")->AddComponent<engine::Camera>();
  engine::Ref<engine::Canvas> canvas =
      engine::SceneObject::Create("Canvas", nullptr, engine::SceneObject::Shape::Rectangle)
          ->AddComponent<engine::Canvas>();
};
