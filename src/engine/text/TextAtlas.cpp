#include "engine/text/TextAtlas.h"

#include <algorithm>
#include <utility>

#include "engine/core/PerGame.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr int kShelfStep = 8;

struct PageSize {
  int width, height;
  int highestText;
};
// Pages for coloured texts are smaller: such texts are few, and take four times the memory.
constexpr PageSize SizeOfPages(bool hasColors) {
  return hasColors ? PageSize{1024, 256, 128} : PageSize{2048, 1024, 256};
}

// A strip of a texture, with texts of about the same height side by side. Empty strips that touch are joined, so that
// they can be cut again for another height.
struct Shelf {
  struct Gap {
    int x, width;
  };
  int y, height, width;
  std::vector<Gap> gaps{{0, width}};  // from left to right

  int Take(int width) {
    for (Gap& gap : gaps) {
      if (gap.width < width) continue;
      const int x = gap.x;
      gap.x += width;
      gap.width -= width;
      return x;
    }
    return -1;
  }

  void GiveBack(int x, int width) {
    const auto after = std::find_if(gaps.begin(), gaps.end(), [x](const Gap& gap) { return gap.x >= x; });
    const auto made = gaps.insert(after, {x, width});
    size_t i = made == gaps.begin() ? 0 : static_cast<size_t>(made - gaps.begin()) - 1;
    while (i + 1 < gaps.size()) {
      if (gaps[i].x + gaps[i].width == gaps[i + 1].x) {
        gaps[i].width += gaps[i + 1].width;
        gaps.erase(gaps.begin() + static_cast<std::ptrdiff_t>(i) + 1);
      } else {
        ++i;
      }
    }
  }

  bool isEmpty() const { return gaps.size() == 1 && gaps[0].width == width; }
};

struct Page {
  bool hasColors;
  std::shared_ptr<Texture> texture;
  std::vector<Shelf> shelves{{0, texture->height(), texture->width()}};  // from the first row to the last

  bool isEmpty() const { return shelves.size() == 1 && shelves[0].isEmpty(); }

  // Finds the smallest empty shelf that is high enough, and cuts it down to `height`. Null when there is none.
  Shelf* MakeShelf(int height) {
    auto best = shelves.end();
    for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
      if (!shelf->isEmpty() || shelf->height < height) continue;
      if (best == shelves.end() || shelf->height < best->height) best = shelf;
    }
    if (best == shelves.end()) return nullptr;
    if (best->height > height) {
      const Shelf rest{best->y + height, best->height - height, best->width};
      best->height = height;
      best = std::prev(shelves.insert(std::next(best), rest));
    }
    return &*best;
  }

  void GiveBack(int x, int y, int width) {
    const auto shelf = std::find_if(shelves.begin(), shelves.end(), [y](const Shelf& one) { return one.y == y; });
    shelf->GiveBack(x, width);
    if (!shelf->isEmpty()) return;
    const auto first = shelf != shelves.begin() && std::prev(shelf)->isEmpty() ? std::prev(shelf) : shelf;
    const auto next = std::next(shelf);
    const auto end = next != shelves.end() && next->isEmpty() ? std::next(next) : next;
    first->height = std::prev(end)->y + std::prev(end)->height - first->y;
    shelves.erase(std::next(first), end);
  }
};

struct Pages {
  std::vector<Page> all;
};
PerGame<Pages> ThePages;

std::shared_ptr<Texture> MakeTexture(int width, int height, bool hasColors) {
  const auto texture =
      Texture::Create(width, height, {.format = hasColors ? TextureFormat::BGRA8 : TextureFormat::Alpha8});
  texture->Apply(Pixels::Drop);  // frees the copy in memory, since texts are written straight to the graphics device
  return texture;
}

}  // namespace

void TextPixels::Start(int atLeastWide, int high, bool colors) {
  width = (atLeastWide + 3) / 4 * 4;
  height = high;
  hasColors = colors;
  bytes.assign(static_cast<size_t>(stride()) * static_cast<size_t>(height), 0);
}

TextAtlas::Room& TextAtlas::Room::operator=(Room&& other) noexcept {
  if (this == &other) return *this;
  Free();
  _texture = std::move(other._texture);
  _page = std::exchange(other._page, -1);
  _x = other._x;
  _y = other._y;
  _width = other._width;
  _height = other._height;
  return *this;
}

Rect TextAtlas::Room::uvRect() const {
  const glm::vec2 size = _texture->size();
  return {static_cast<float>(_x + kEdge) / size.x, static_cast<float>(_y + _height - kEdge) / size.y,
          static_cast<float>(_width - 2 * kEdge) / size.x, -static_cast<float>(_height - 2 * kEdge) / size.y};
}

void TextAtlas::Room::Free() {
  const std::shared_ptr<Texture> texture = std::exchange(_texture, nullptr);
  const int page = std::exchange(_page, -1);
  // The page no longer exists if the game was closed meanwhile.
  if (page < 0 || page >= static_cast<int>(ThePages->all.size())) return;
  Page& home = ThePages->all[static_cast<size_t>(page)];
  if (home.texture != texture) return;
  home.GiveBack(_x, _y, _width);
  // A Room knows its page by an index, so only pages at the end can be freed. One empty page stays for the next text.
  std::vector<Page>& pages = ThePages->all;
  const auto isSpare = [&pages](size_t fromEnd) { return pages[pages.size() - fromEnd].isEmpty(); };
  while (pages.size() >= 2 && isSpare(1) && isSpare(2)) pages.pop_back();
}

TextAtlas::Room TextAtlas::Add(const TextPixels& pixels) {
  const int width = pixels.width, height = pixels.height;
  Room room;
  room._width = width;
  room._height = height;
  const PageSize size = SizeOfPages(pixels.hasColors);
  if (width > size.width || height > size.highestText) {
    room._texture = MakeTexture(width, height, pixels.hasColors);
    room._texture->Upload(0, 0, width, height, pixels.bytes.data());
    return room;
  }
  const int shelfHeight = (height + kShelfStep - 1) / kShelfStep * kShelfStep;
  std::vector<Page>& pages = ThePages->all;
  for (size_t page = 0; room._page < 0; ++page) {
    if (page == pages.size()) {
      pages.push_back({pixels.hasColors, MakeTexture(size.width, size.height, pixels.hasColors)});
    }
    Page& home = pages[page];
    if (home.hasColors != pixels.hasColors) continue;
    const auto take = [&](Shelf& shelf) {
      const int x = shelf.Take(width);
      if (x < 0) return false;
      room._texture = home.texture;
      room._page = static_cast<int>(page);
      room._x = x;
      room._y = shelf.y;
      return true;
    };
    const auto fits = [&](Shelf& shelf) {
      return !shelf.isEmpty() && shelf.height >= shelfHeight && shelf.height <= shelfHeight * 3 / 2 && take(shelf);
    };
    if (std::any_of(home.shelves.begin(), home.shelves.end(), fits)) break;
    if (Shelf* shelf = home.MakeShelf(shelfHeight)) take(*shelf);
  }
  room._texture->Upload(room._x, room._y, width, height, pixels.bytes.data());
  return room;
}

}  // namespace engine
