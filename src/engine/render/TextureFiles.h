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
  // Decodes a picture that will soon be seen, on another thread. Whoever needs it earlier waits for the rest.
  static void DecodeAhead(const Texture& texture);

  // Decodes what the first moments show while window and game are made. Each launch notes its pictures for the next
  // one; the very first takes the `usual` ones.
  static void BeginLaunch(std::span<const std::shared_ptr<Texture>> usual);
  static void EndLaunch();

  // A picture without its file, as a texture stores it.
  struct Picture;
  // False, and a logged error, when there is none.
  static bool Read(Texture& texture, const std::string& file);
  static bool Fill(Texture& texture, Picture picture);
  // In texture coordinates: the parts that were uploaded since a version. None: more has changed than that.
  static std::optional<std::vector<Rect>> UploadsSince(const Texture& texture, uint32_t version);
  // The mip-maps that another thread has made, if it has. They are handed out once.
  static std::vector<std::vector<uint8_t>> TakeMipMaps(const Texture& texture);

  // Frees large pictures that weren't seen lately, since a template may hold one for ever that is shown once. They are
  // read again when they are next needed. Pictures that were decoded ahead and then not shown go, too.
  static void FreeUnseen();
  static void MarkSeen(const Texture& texture);

 private:
  static Xml NotesOn(const std::string& path);
};

}  // namespace engine
