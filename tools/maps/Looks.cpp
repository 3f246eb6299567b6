#include "Looks.h"

#include <algorithm>
#include <cmath>
#include <fstream>

namespace {

constexpr Colour kWhite{1, 1, 1};
// The metal of each badge, from the first badge to the last. `isMotifsOwn` is true when the picture on a holiday's
// badge is made of the same metal.
struct Metal {
  const char* name;
  bool isMotifsOwn = false;
};
constexpr Metal kMetals[] = {{"bronze", true}, {"silver", true}, {"gold"}, {"emerald"}, {"ruby"}};

std::string Hex(Colour colour) {
  std::string text = "#";
  for (const double part : {colour.red, colour.green, colour.blue}) {
    const long value = std::clamp(std::lround(part * 255), 0L, 255L);
    for (const long digit : {value / 16, value % 16}) text += "0123456789ABCDEF"[digit];
  }
  return text;
}

}  // namespace

MapColours::MapColours(const Colours& land) {
  Chance chance(1);
  auto get = [&](const char* name) { return land.Get(land.Choose(name, {}, chance), 1); };
  ground = get("ground.0"), bars = get("bars"), edge = get("edge"), road = get("road"), dusk = get("dusk");
}

MapColours::MapColours(Colour cloth, Colour bars)
    : ground(cloth), bars(bars), edge(Mix(cloth, kWhite, .52)), road(Mix(cloth, kWhite, .97)), dusk{.56, .56, .56} {}

void WriteLook(const Look& look, const MapColours& colours, const std::filesystem::path& folder) {
  const Colour &ground = colours.ground, &bars = colours.bars;
  // The road ahead of the player is drawn as stitches. On bright ground such as snow, they are darker than the ground.
  const bool isBright = .3 * ground.red + .59 * ground.green + .11 * ground.blue > .84;
  const Colour stitches = isBright ? Mix(ground, bars, .42) : Mix(ground, kWhite, .80);
  const std::string bar = Hex(bars), outline = Hex(colours.edge), closed = Hex(Mix(ground, bars, .24)),
                    below = Hex(Mix(ground, bars, .60)), lock = Hex(Mix(ground, kWhite, .76)),
                    picture = "maps/" + look.name + "/";

  std::ofstream out(folder / "Look.xml");
  out << "<ZORSagaMapLook marker=\"" << picture << "marker\" dusk=\"" << Hex(colours.dusk) << "\"";
  if (look.hasCloth) {
    out << " background=\"" << picture << "cloth\" emblem=\"" << picture << "rosette\" cards=\"";
    for (int card = 1; card <= look.cards; card++) out << (card > 1 ? ", " : "") << picture << "card" << card;
    out << "\"";
  } else {
    out << " props=\"" << picture << "Props\"";
  }
  out << ">\n  <bars headerColor=\"" << bar << "\" footerColor=\"" << bar << "\" subHeaderColor=\"" << bar
      << "\" dividerColor=\"" << bar << "\" homeButtonColor=\"#FFFFFF\" progressionBarColor=\"#4C9AF0\"/>\n"
      << "  <path pathBaseColor=\"" << Hex(stitches) << "\" pathFillColor=\"" << Hex(colours.road) << "\"/>\n";
  for (const char* kind : {"levels", "challenges"}) {
    out << "  <" << kind << " nodeBaseColor=\"" << closed << "\" nodeRingColor=\"#FFFFFF\" nodeShadowColor=\"" << below
        << "\" nodeLockColor=\"" << lock << "\" nodeOutlineLockedColor=\"" << below << "\" nodeOutlineAchievedColor=\""
        << outline << "\" nodeOutlineInProgressColor=\"" << outline << "\"/>\n";
  }
  for (int badge = 0; badge < look.badges; badge++) {
    const Metal& metal = kMetals[badge];
    // On maps of holidays, the bronze badge and the silver badge have pictures of their own. On other maps, all badges
    // share one picture.
    const std::string own = metal.isMotifsOwn && look.hasCloth ? metal.name : "";
    out << "  <badges shadowSprite=\"maps/levels/staredge\" badgeLockedColor=\"" << Hex(Mix(ground, bars, .32))
        << "\" badgeSprite=\"" << picture << own << "badge\" badgeLockedSprite=\"" << picture
        << (look.hasCloth ? "lockedbadge" : "badge") << "\" borderSprite=\"maps/levels/" << metal.name << "\"/>\n";
  }
  if (look.hasCloth) {
    out << "  <picture baseColor=\"" << closed << "\" ringColor=\"#FFFFFF\" shadowColor=\"" << below
        << "\" outlineLockedColor=\"" << below << "\" outlineAchievedColor=\"" << outline
        << "\" outlineInProgressColor=\"" << outline << "\" nodeInCompleteIconColor=\"" << lock
        << "\" cardBackSprite=\"maps/cards/" << (ground.red > ground.blue ? "blue" : "red") << "back\"/>\n";
  }
  out << "</ZORSagaMapLook>\n";
}

void WriteProps(const std::string& land, int tiles, bool goesOn, const std::filesystem::path& folder) {
  std::ofstream out(folder / "Props.xml");
  // Each tile of the map has a scene beside the road: odd tiles on the left, even tiles on the right.
  auto set = [&](bool left, const std::string& tile) {
    const std::string side = left ? "leftPropsSet" : "rightPropsSet";
    return "<" + side + "><ZORSagaMapPropsSet><zoneDefinitions><zoneTemplates zone=\"maps/" + land + "/Tile" + tile +
           "\"/></zoneDefinitions></ZORSagaMapPropsSet></" + side + ">";
  };
  out << "<ZORSagaMapPropsDefinitions>\n";
  for (int tile = 0; tile < tiles - !goesOn; tile++) {
    const bool isLast = tile == tiles - 1;
    out << "  <levelRangePropsSets startLevelIndex=\"" << std::max(3 * tile - 2, 0) << "\">"
        << set(tile % 2, std::to_string(tile) + (isLast ? "Middle" : "")) << "</levelRangePropsSets>\n";
  }
  out << "  <lastLevelPropSet>" << (goesOn ? set(true, "End") : "") << set(false, std::to_string(tiles - 1))
      << "</lastLevelPropSet>\n</ZORSagaMapPropsDefinitions>\n";
}
