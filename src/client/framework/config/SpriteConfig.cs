/// <summary>The pictures that code asks for by name. Each is the icon of the same name; lists go by number.</summary>
public sealed partial class SpriteConfig
{
    /// <summary>
    /// ConfigText.sprites fills these by reflection, looking for "config/" and the name of the
    /// field, so a field and its icon must be renamed together. It treats each public field that is
    /// not a Sprite as a numbered list; a field of a third type would make the filling fail.
    /// </summary>
    public Sprite whiteblock, transparent, iconMonster, iconGold, iconGoldFew, iconGoldMany, iconDiamond, iconDiamondFew, iconDiamondMany,
        iconMysticScroll, iconClock, iconEvtpts, iconToken, iconInvitation, iconRTAInvitation, iconRTAInvitationLesser, iconAIAInvitation, iconEnergy,
        iconEnergyFew, iconBattery, iconGwarEnergy, iconSiegeEnergy, iconGbossEnergy, iconExp, iconExpCNSubmit, iconGpts, iconGquestPts,
        iconGquestPtsInvalid, iconGlory, iconRtapts, iconAiapts, iconMegaphone, iconLuckycharm, iconBlessingLD, iconBlessing3S, iconRune, iconRelic,
        iconRelicBgTag, iconRelicBgSchool, iconExpCard, iconUnequipCard, iconVoucher, iconCoupon, iconCheckin, iconMfUp, iconInscription,
        iconQuestion, iconRectCheck, iconRectCross, iconSpecifiedLD3, iconSpecifiedRBG4;
    /// <summary>
    /// The place in a list is the number in the icon's name. Without a picture 0, the transparent
    /// one takes that place, so 1 still stands at 1. Filling stops at the first gap: with _1, _2
    /// and _4 the list is transparent, _1, _2, and index 3 throws.
    /// </summary>
    public List<Sprite> schoolIcons = [], schoolTinyIcons = [], amplifiers = [], converters = [], reseters = [], reforgers = [], resetersOld = [],
        reforgersOld = [], schoolRelicBorders = [], tagRelicBorders = [];
    /// <summary>
    /// The spelling of these names is part of the lookup, so iconAmiplifier needs an icon spelled
    /// the same way.
    /// </summary>
    public Sprite iconAmiplifier, iconConverter, iconReseter, iconReforger, iconReseterOld, iconReforgerOld, starYellow, starPurple, starAwaken;
    public List<Sprite> stars = [], starsAwaken = [];
    public Sprite runeSocketOdd, runeSocketEven, trophyGold, trophySliver, trophyCopper, siegeTowerBlue, siegeTowerRed, siegeTowerYellow;
    public List<Sprite> iconQualityRunes = [];
    public Sprite iconRenamer, iconGuildRenamer, iconRuneChest, iconRuneChestLegend, iconRuneChestBrilliant;
    /// <summary>
    /// By quality: getRelic takes the Hex list for RLS_TAG and the Rect list for RLS_SCHOOL.
    /// </summary>
    public List<Sprite> iconQualityRelicsHex = [], iconQualityRelicsRect = [];
    /// <summary>
    /// getRainbowmon falls back to iconRainbowmon, so that one also stands for the light school.
    /// </summary>
    public Sprite iconRainbowmon, iconRainbowmonFire, iconRainbowmonWater, iconRainbowmonWood, iconRainbowmonDark, iconDevilmon, iconDevilmonLesser,
        iconMushroom, iconSoulmon, iconDevilmonItem, iconDevilmonLesserItem, iconExpBottle, iconEvolvemon2, iconEvolvemon3, iconEvolvemon4,
        iconEvolvemon5;
    public List<Sprite> iconLootChests = [], iconDungeonRepeat = [], iconRiftRepeat = [];
    public Sprite iconScenarioRepeat, iconRaidRepeat, iconAttrgeonRepeat;
    public List<Sprite> iconDungeonHeroic = [], iconReligeonRepeat = [];
    public Sprite signMonslotUsing, signMonslotBanned, signMonslotMain, signMonslotRep, signMonslotLock, signMonslotDefense, signMonslotBattle,
        iconEventMinerUpgrade, iconEventJokerLight, iconEventJokerDark, iconEventJokerLightBg, iconEventJokerDarkBg, iconEventBomb, iconEventFire,
        iconEventWater, iconEventWood, shipAllyNormal, shipAllyWeak, shipEnemyNormal, shipEnemyWeak, rimSelect, rimUnselect;
    /// <summary>
    /// artifactIcons goes by the number of the school, through getSchoolSimpleIcon.
    /// </summary>
    public List<Sprite> monsterMarks = [], monsterMarksSmall = [], iconRuneBgs = [], artifactIcons = [];
    public Sprite scenarioIcon, dungeonIcon, attrgeonIcon, religeonIcon, riftIcon, raidIcon;
}
