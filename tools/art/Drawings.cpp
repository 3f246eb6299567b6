/*
 * Turns an XML list of pictures into PNG files, with an XML file of options beside those that have
 * any. MakeDrawings reads the list and the icons, and builds the shared definitions once: figures,
 * cards, marks and icons. For each picture it then writes an SVG document that holds the picture's
 * content as one group, paints that group in one or two inks, and saves the result. Styles are
 * applied while reading, before anything is printed as text. Most settings go through Find, so a
 * picture can override its list.
 */
#include "Drawings.h"

#include <array>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "Cards.h"
#include "Figures.h"
#include "Picture.h"

namespace fs = std::filesystem;

namespace {

// Shapes have no outline unless a drawing sets a stroke width.
const std::string kPlain = "stroke-width='0' stroke-linecap='round' stroke-linejoin='round'";

// The width of the clear margin around pictures that can stretch. The margin keeps straight edges smooth while a screen
// grows or moves.
constexpr int kClear = 1;

// These names become parts of ids such as "card-heart5", so drawings depend on their spelling.
const std::vector<std::string> kSuits = {"spade", "heart", "club", "diamond"};

// The colour and line width that a class name stands for in drawings. Attributes in the drawing itself take precedence.
struct Style {
  std::string_view name;
  // Null leaves the fill to the surroundings. A "soft" shape is thus filled and also outlined, and
  // with the round joins of kPlain its corners become round.
  const char* fill;
  const char* width;
};
constexpr Style kStyles[] = {{"line", "none", "6.5"}, {"thin", "none", "4.5"}, {"soft", nullptr, "5"}};

void ApplyStyles(pugi::xml_node node) {
  for (const Style& style : kStyles) {
    // The whole class attribute must equal the name; a list of several classes matches nothing.
    if (style.name != node.attribute("class").value()) continue;
    if (style.fill && !node.attribute("fill")) node.append_attribute("fill") = style.fill;
    if (!node.attribute("stroke-width")) node.append_attribute("stroke-width") = style.width;
  }
  for (pugi::xml_node child : node.children()) ApplyStyles(child);
}

std::string Print(const pugi::xml_node& node) {
  std::ostringstream out;
  node.print(out, "", pugi::format_raw);
  return out.str();
}

// The content of a picture as SVG, with its holes cut out.
std::string Content(const pugi::xml_node& picture, const std::string& id) {
  std::string drawn, masks;
  int holes = 0;
  for (const pugi::xml_node& piece : picture.children()) {
    // A hole cuts only what was drawn before it. In the order A, hole, B, the mask wraps A alone
    // and B stays whole. A later hole wraps everything so far, earlier masks included.
    if (std::string_view(piece.name()) != "hole") {
      drawn += Print(piece);
      continue;
    }
    // The id of the picture keeps masks of different icons apart within one document.
    const std::string mask = id + "-hole" + std::to_string(holes++);
    // White keeps and black removes. The large rectangle in drawing units keeps everything outside
    // the cuts. A mask doesn't inherit from the group that uses it, so kPlain is repeated;
    // otherwise the black stroke would have SVG's default width of 1 and enlarge the holes.
    masks += "<mask id='" + mask + "' maskUnits='userSpaceOnUse' x='-9999' y='-9999' width='19998' height='19998'>" +
             "<rect x='-9999' y='-9999' width='19998' height='19998' fill='#fff'/>" + "<g fill='#000' stroke='#000' " +
             kPlain + ">";
    for (const pugi::xml_node& cut : piece.children()) masks += Print(cut);
    masks += "</g></mask>";
    drawn = "<g mask='url(#" + mask + ")'>" + drawn + "</g>";
  }
  return masks + drawn;
}

// Throws with the file's name and the parser's message if loading fails, so callers always get a
// parsed document with its styles filled in.
pugi::xml_document Read(const fs::path& file) {
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_file(file.c_str());
  if (!result) throw std::runtime_error(file.string() + ": " + result.description());
  ApplyStyles(document.document_element());
  return document;
}

std::string AsDefinitions(const pugi::xml_document& drawings) {
  std::string out = "<defs>";
  for (const pugi::xml_node& picture : drawings.document_element().children("picture")) {
    const std::string id = std::string("icon-") + picture.attribute("name").value();
    out += "<g id='" + id + "'>" + Content(picture, id) + "</g>";
  }
  return out + "</defs>";
}

// Reads an attribute of the picture. If the picture doesn't have it, the attribute of the whole list counts.
pugi::xml_attribute Find(const pugi::xml_node& picture, const char* name) {
  // An attribute that is present but empty still counts as the picture's own. If neither place has
  // it, the result is a null attribute, which callers can test.
  const pugi::xml_attribute own = picture.attribute(name);
  return own ? own : picture.parent().attribute(name);
}

// Missing numbers stay 0: "4 8" read as four numbers gives 4, 8, 0, 0, and an absent attribute
// gives zeros throughout.
template <size_t Count>
std::array<double, Count> Numbers(const pugi::xml_attribute& attribute) {
  std::array<double, Count> numbers{};
  std::istringstream text(attribute.value());
  for (double& number : numbers) text >> number;
  return numbers;
}

// SVG definitions that drawings can use: whole cards, empty places and their marks, with ids such as card-heart5, spot,
// gap5 and nogap. All are 188 x 280.
std::string CardDefinitions() {
  // Twice the card's units, so positions are rounded to half units. All cards here share this
  // size, and with it the shape of their common clip.
  constexpr Size kSize{376, 560};
  std::string out = "<defs>";
  auto add = [&](const std::string& id, const std::string& drawing) {
    out += "<g id='" + id + "'>" + drawing + "</g>";
  };
  for (const std::string& suit : kSuits) {
    // Only ranks 1 to 6 are defined, for cards as for gaps; a drawing that needs a higher one must
    // extend the loops.
    for (int rank = 1; rank <= 6; rank++) {
      add("card-" + suit + std::to_string(rank), DrawFace(suit, rank, FaceStyle::Large, kSize));
    }
  }
  add("spot", DrawSpot(SpotStyle::Sunk, kSize));
  add("nogap", DrawDeadGap());
  for (int rank = 1; rank <= 6; rank++) add("gap" + std::to_string(rank), DrawGap(rank));
  return out + "</defs>";
}

// Writes the picture's options for the game, such as its borders, into an XML file.
void WriteOptions(const pugi::xml_node& picture, const fs::path& file) {
  pugi::xml_document options;
  pugi::xml_node sprite = options.append_child("sprite");
  if (const pugi::xml_attribute borders = Find(picture, "borders")) {
    const auto [left, bottom, right, top] = Numbers<4>(borders);
    std::ostringstream text;
    // MakeDrawings adds the clear margin to pictures with borders, so each border moves inwards by
    // the same amount: "8 8 8 8" becomes "9 9 9 9".
    text << left + kClear << ' ' << bottom + kClear << ' ' << right + kClear << ' ' << top + kClear;
    sprite.append_attribute("borders") = text.str().c_str();
  }
  for (const char* name : {"pixelsPerUnit", "pivot", "wrap", "filter", "mipMaps"}) {
    if (const pugi::xml_attribute value = Find(picture, name)) sprite.append_attribute(name) = value.value();
  }
  // Without any option no file is written.
  if (sprite.first_attribute()) options.save_file(file.c_str(), "  ", pugi::format_no_declaration);
}

}  // namespace

void MakeDrawings(const fs::path& vectors, const fs::path& drawings, const fs::path& folder) {
  const pugi::xml_document document = Read(drawings);
  const std::string icons = AsDefinitions(Read(vectors / "icons.xml"));
  const Figures figures(vectors);
  const std::string common = figures.Definitions(kSuits, "light") + CardDefinitions() + icons;

  for (const pugi::xml_node& picture : document.document_element().children("picture")) {
    auto [left, top, width, height] = Numbers<4>(Find(picture, "box"));
    const auto [pixelsWide, pixelsHigh] = Numbers<2>(Find(picture, "size"));
    Size size{int(pixelsWide), int(pixelsHigh)};
    if (Find(picture, "borders")) {
      // The margin is one pixel in drawing units and must be worked out before the size grows. A
      // box of 0 0 100 100 at 50 x 50 pixels has 2 units to a pixel, so it becomes -2 -2 104 104
      // at 52 x 52, and the drawing keeps its scale.
      const double marginX = kClear * width / size.width, marginY = kClear * height / size.height;
      left -= marginX, top -= marginY, width += 2 * marginX, height += 2 * marginY;
      size = {size.width + 2 * kClear, size.height + 2 * kClear};
    }

    std::ostringstream svg;
    svg << "<svg xmlns='http://www.w3.org/2000/svg' preserveAspectRatio='none' viewBox='" << left << ' ' << top << ' '
        << width << ' ' << height << "'>";
    svg << common << "<defs>";
    // The list's shared shapes are copied into each picture's document, so the content can refer
    // to them by id.
    for (const pugi::xml_node& shape : picture.parent().child("shapes").children()) svg << Print(shape);
    // The clip starts at the middle of the box. It is as wide as the whole box and so runs past
    // the right border, where nothing is visible.
    svg << "<g id='content'>" << Content(picture, "content") << "</g><clipPath id='right-half'><rect x='"
        << left + width / 2 << "' y='" << top << "' width='" << width << "' height='" << height
        << "'/></clipPath></defs>";

    auto draw = [&](const std::string& colour, const char* look) {
      svg << "<g " << kPlain << " fill='" << colour << "' stroke='" << colour << "' " << look
          << "><use href='#content'/></g>";
    };
    // One or two colours, separated by a blank. The first paints the whole content and the second
    // paints its right half again on top. With one colour, shade stays empty and that step is
    // skipped.
    std::istringstream ink(Find(picture, "ink").as_string("#fff"));
    std::string lit, shade;
    ink >> lit >> shade;
    draw(lit, "");
    if (!shade.empty()) draw(shade, "clip-path='url(#right-half)'");
    svg << "</svg>";

    const std::string file = folder / picture.attribute("name").value();
    // A name may contain folders. They must exist before the picture and its options are saved.
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    Picture::Draw(svg.str(), size).Save(file + ".png");
    WriteOptions(picture, file + ".xml");
  }
}
