#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace engine {

class SceneObject;

// Finds, reads and keeps what lies under the asset folders. A path has no extension and is the same on every machine:
// "cards/back". An object already loaded is answered again, as long as somebody holds it or it is one that stays.
class Assets {
 public:
  // Nothing, and a logged error, when there is no such file or it is broken. Definitions are found by their base class
  // too.
  template <class T>
  static std::shared_ptr<T> Load(const std::string& path) {
    return std::dynamic_pointer_cast<T>(Load(typeid(T), path));
  }
  static std::shared_ptr<Asset> Load(const std::type_info& type, const std::string& path);

  // The tree of objects in a template file, inactive and never woken: the original from which Instantiate copies.
  static Ref<SceneObject> LoadTemplate(const std::string& path);

  // All assets of a type in a folder and the folders below it, in the order of their paths.
  template <class T>
  static std::vector<std::shared_ptr<T>> LoadAll(const std::string& folder) {
    std::vector<std::shared_ptr<T>> found;
    for (const std::shared_ptr<Asset>& asset : LoadAll(typeid(T), folder)) {
      if (auto fitting = std::dynamic_pointer_cast<T>(asset)) found.push_back(std::move(fitting));
    }
    return found;
  }
  static std::vector<std::shared_ptr<Asset>> LoadAll(const std::type_info& type, const std::string& folder);

  // Raw files, by path with extension: "deals/normal.bin".
  static bool Exists(const std::string& file);
  static bool ReadFile(const std::string& file, std::string& bytes);
  // Files below a folder with an extension (".xml"), as paths without it, sorted.
  static std::vector<std::string> List(const std::string& folder, std::string_view extension);
  static bool HasFolder(const std::string& folder);
  // Where a file lies on disk, for libraries that open files themselves. Empty when it doesn't exist.
  static std::string FullPath(const std::string& file);

  // Lets go of pictures, sounds and the like that nobody but the store holds. Answers how many went.
  static int UnloadUnused();
  // The same for one asset, at once.
  static void Unload(std::shared_ptr<Asset> asset);

  // Lets go of everything, templates and definitions too. The end of a game.
  static void ForgetAll();

  // The folders that are searched, the first one first. By default those of the project, found from the program's
  // place.
  static std::vector<std::string>& Folders();

  // How assets of a type come from a file; the path has no extension. Registered once by the area that has the type.
  using Loader = std::function<std::shared_ptr<Asset>(const std::string& path)>;
  static bool RegisterLoader(const std::type_info& type, std::vector<std::string> extensions, Loader loader);
};

}  // namespace engine

// In the source file of an asset type: how it is read. LOADER takes the path without extension.
#define ENGINE_ASSET_LOADER(TYPE, LOADER, ...)      \
  [[maybe_unused]] static const bool kLoads##TYPE = \
      ::engine::Assets::RegisterLoader(typeid(TYPE), {__VA_ARGS__}, LOADER);
