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

// Finds, reads and keeps the files in the asset folders. A path such as "cards/back" begins below these folders and has
// no extension. An asset that is still in memory isn't read again.
class Assets {
 public:
  // Returns null and logs an error when the file is missing or broken. For a Definition, T can also be a base class of
  // the type in the file.
  template <class T>
  static std::shared_ptr<T> Load(const std::string& path) {
    return std::dynamic_pointer_cast<T>(Load(typeid(T), path));
  }
  static std::shared_ptr<Asset> Load(const std::type_info& type, const std::string& path);

  // The tree of objects in a template file. The tree itself never becomes active: Instantiate makes copies of it.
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

  // Files of any content, by a path with extension: "deals/normal.bin".
  static bool Exists(const std::string& file);
  static bool ReadFile(const std::string& file, std::string& bytes);
  // All files below a folder that have an extension such as ".xml". The paths are sorted and have no extension.
  static std::vector<std::string> List(const std::string& folder, std::string_view extension);
  static bool HasFolder(const std::string& folder);
  // Where a file lies on disk, for libraries that open files themselves. Empty when it doesn't exist.
  static std::string FullPath(const std::string& file);

  // Frees pictures, sounds and the like that nobody uses any more. Returns how many were freed.
  static int UnloadUnused();
  // Frees one asset at once, unless somebody else still uses it.
  static void Unload(std::shared_ptr<Asset> asset);

  // Frees all assets, with templates and definitions. Called when a game closes.
  static void ForgetAll();

  // The asset folders in the order in which they are searched. By default they are found from the place of the running
  // program.
  static std::vector<std::string>& Folders();

  // Sets the function that reads assets of a type from a file. The function gets a path without extension.
  using Loader = std::function<std::shared_ptr<Asset>(const std::string& path)>;
  static bool RegisterLoader(const std::type_info& type, std::vector<std::string> extensions, Loader loader);
};

}  // namespace engine

// Says how files of an asset type are read. Use this macro in the source file of that type. LOADER takes a path without
// extension, and the file extensions follow.
#define ENGINE_ASSET_LOADER(TYPE, LOADER, ...)      \
  [[maybe_unused]] static const bool kLoads##TYPE = \
      ::engine::Assets::RegisterLoader(typeid(TYPE), {__VA_ARGS__}, LOADER);
