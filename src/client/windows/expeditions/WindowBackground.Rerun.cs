using commdef;
using runtime.common;
using runtime.continuous;

/// <summary>The same team goes there once more, if it can, and behind the screen again.</summary>
public sealed partial class WindowBackground
{
    /// <summary>The player knows that boxes wait, or that there is too little energy for all battles. He is not asked twice.</summary>
    bool passLootConfirmed, energyChecked;

    void onRerunClick()
    {
        if (run.location is not { } place) return;
        var type = place.getBattleType();
        if (Runtime.user.diamond < 0) sys.dispatch(UserEvent.PUNISH_DIAMOND);
        else if (fullBag(type) is { } shortage) sys.dispatch(shortage);
        else if (lootPage.hasUnclaimedLoot() && !passLootConfirmed) ask(DBC.text.close_background_result_alert, Handler.make(onPassLootClick));
        else checkEnergyAndRerun();
    }

    /// <summary>Whoever hears of it is asked whether he wants to make room, as before every other battle. Grottoes fill no bag.</summary>
    static string? fullBag(BATTLE_TYPE type) =>
        type == BATTLE_TYPE.BTL_ATTRGEON ? null
        : Runtime.loot.getBoxCount() >= DBC.constants.lootCountBattleLimit ? UserEvent.INSUFFICIENT_LOOTCOUNT
        : type is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_DUNGEON && Runtime.rune.bag.count >= DBC.runeConstants.bagCapacity ? UserEvent.INSUFFICIENT_RUNEBAG
        : type == BATTLE_TYPE.BTL_RELIGEON && Runtime.relic.bag.count >= DBC.relicConstants.bagCapacity ? UserEvent.INSUFFICIENT_RELICBAG : null;

    void onPassLootClick()
    {
        passLootConfirmed = true;
        checkEnergyAndRerun();
    }

    void checkEnergyAndRerun()
    {
        if (run.location is not { } place) return;
        if (!team.Any(static id => Runtime.monster.get(id) != null))
        {
            View.prompt(DBC.text.formation_empty_dialog);
            return;
        }
        int cost = BattleHelper.getDecienergyCost(team, place.getBattleType()), energy = Runtime.user.decienergy;
        int missing = cost * Setting.repeat.getCount(placeOf(place)) - energy;
        energyChecked |= missing > 0;
        if (missing > 0 && energy < cost) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else if (missing > 0) sys.dispatch(UserEvent.INSUFFICIENT_REPEAT_ENERGY, energy / cost, missing, Handler.make(sendRerun));
        else if (energyChecked || passLootConfirmed) sendRerun();
        else ask(DBC.text.background_rerun_alert, Handler.make(sendRerun));
    }

    static BattlePlace placeOf(BattleLocation place) =>
        new(BattleHelper.getScene(place.getBattleType())) { dungeonType = place.dungeonType, id = place.riftBossId + place.religeonId };

    void sendRerun()
    {
        if (run.location is not { } place) return;
        energyChecked = false;
        switch (place.getBattleType())
        {
            case BATTLE_TYPE.BTL_SCENARIO: sys.dispatch(PrepareEvent.BACKGROUND_SCENARIO, place.scenarioId); break;
            case BATTLE_TYPE.BTL_DUNGEON: sys.dispatch(PrepareEvent.BACKGROUND_DUNGEON, place.dungeonType, place.floor); break;
            case BATTLE_TYPE.BTL_RELIGEON: sys.dispatch(PrepareEvent.BACKGROUND_RELIGEON, place.religeonId, place.floor); break;
            case BATTLE_TYPE.BTL_ATTRGEON: sys.dispatch(PrepareEvent.BACKGROUND_ATTRGEON, place.attrgeonSchool, place.floor); break;
            case BATTLE_TYPE.BTL_RIFT: sys.dispatch(PrepareEvent.BACKGROUND_RIFT, place.riftBossId); break;
            case BATTLE_TYPE.BTL_RAID: sys.dispatch(PrepareEvent.BACKGROUND_RAID, place.raidSchool, place.raidDifficulty); break;
        }
    }
}
