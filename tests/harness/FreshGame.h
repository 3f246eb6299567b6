#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <string>

#include "engine/core/PerGame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

// For tests that need scene objects or files but no screen. Each test starts with an empty world and an empty folder
// for its files.
class FreshGame : public testing::Test {
 protected:
  FreshGame() : root(testing::TempDir() + "quarrow" + std::to_string(getpid())) {
    std::filesystem::create_directories(root);
    engine::Folders::MoveTo(root);
  }
  ~FreshGame() override {
    Close();
    std::filesystem::remove_all(root);
  }

  // Ends the game and starts a new one that finds the old one's files.
  void Restart() {
    Close();
    engine::Folders::MoveTo(root);
  }

  template <class T>
  engine::Ref<T> Add(std::string name = "Object") {
    return engine::SceneObject::Create(std::move(name))->template AddComponent<T>();
  }

  const std::string root;

 private:
  static void Close() {
    engine::Scenes::CloseAll();
    engine::Leftovers::Free();
    engine::PerGameBase::ResetAll();
  }
};
