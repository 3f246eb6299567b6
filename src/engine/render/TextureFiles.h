#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace engine {

class Texture;
class Xml;

// Reads picture files, each of which is a texture and a sprite, and what the file beside one says about it.
class TextureFiles {
 public:
  static std::shared_ptr<Asset> LoadTexture(const std::string& path);
  static std::shared_ptr<Asset> LoadSprite(const std::string& path);
  // On another thread, for a picture that will soon be seen. Who needs it before that waits for the rest.
  static void DecodeAhead(const Texture& texture);

  // What the first moments show is decoded while window and game are made. Each launch notes it for the next one; the
  // first takes the usual pictures.
  static void BeginLaunch(std::span<const std::shared_ptr<Texture>> usual);
  static void EndLaunch();

  // A picture without its file, as a texture stores it.
  struct Picture;
  // False, and a logged error, when there is none.
  static bool Read(Texture& texture, const std::string& file);
  static bool Fill(Texture& texture, Picture picture);
  // In texture coordinates: the parts that were uploaded since a version. None: more has changed than that.
  static std::optional<std::vector<Rect>> UploadsSince(const Texture& texture, uint32_t version);
  // Where another thread has made them. They are handed out once.
  static std::vector<std::vector<uint8_t>> TakeMipMaps(const Texture& texture);

  // A template may hold a large picture for ever that is shown once. Those that weren't seen lately leave the memory,
  // and are read again when they are next needed. So do those that were decoded ahead and then not shown.
  static void RestUnseen();
  static void MarkSeen(const Texture& texture);

 private:
  static Xml NotesOn(const std::string& path);
};

}  // namespace engine
