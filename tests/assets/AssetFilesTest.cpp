#include <map>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"

namespace engine {
namespace {

std::string RootElementOf(const std::string& path) {
  std::string text;
  EXPECT_TRUE(Assets::ReadFile(path + ".xml", text));
  size_t at = 0;
  while ((at = text.find('<', at)) != std::string::npos && (text[at + 1] == '!' || text[at + 1] == '?')) {
    at = text.find(text.compare(at, 4, "<!--") == 0 ? "-->" : ">", at);
  }
  if (at == std::string::npos) return {};
  return text.substr(at + 1, text.find_first_of(" \n/>", at + 1) - at - 1);
}

class AssetFiles : public FreshGame {
 protected:
  // Reads one file as the game would.
  static bool Load(const std::string& path, const std::string& root) {
    using Reader = bool (*)(const std::string&);
    static const std::map<std::string, Reader> readers = {
        {"scene", [](const std::string& file) { return Scenes::Load(file); }},
        {"object", [](const std::string& file) { return static_cast<bool>(Assets::LoadTemplate(file)); }},
        // Areas are read by the scenes that include them.
        {"objects", [](const std::string&) { return true; }},
        {"sprite", [](const std::string& file) { return Assets::Load<Sprite>(file) != nullptr; }},
        {"Material", [](const std::string& file) { return Assets::Load<Material>(file) != nullptr; }},
        {"Mesh", [](const std::string& file) { return Assets::Load<Mesh>(file) != nullptr; }},
    };
    const auto reader = readers.find(root);
    return reader == readers.end() ? Assets::Load<Definition>(path) != nullptr : reader->second(path);
  }
};

// Names each file that can't be read, and in it each reference that leads nowhere.
TEST_F(AssetFiles, AreWhole) {
  Game game;
  std::vector<std::string> errors;
  LogLines() += Callback<LogLevel, const std::string&>([&errors](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) errors.push_back(line);
  });
  const std::vector<std::string> files = Assets::List("", ".xml");
  EXPECT_GT(files.size(), 300u);
  for (const std::string& path : files) {
    errors.clear();
    const bool loaded = Load(path, RootElementOf(path));
    EXPECT_TRUE(loaded) << path;
    for (const std::string& error : errors) ADD_FAILURE() << path << ": " << error;
  }
}

}  // namespace
}  // namespace engine
