using pb_kept;
using pb_siege;
using server.game;
using Guild = server.game.Guild;

namespace server.modules.siege;

/// <summary>Where the defences of a guild will stand when a siege begins.</summary>
sealed class Plans(Players players)
{
    /// <summary>In each keep they leave a place for a player.</summary>
    public static int slotsOfResidents => DBC.siegeConstants.keepSlotCount - 1;

    public static List<Preset> of(Guild guild) =>
        [.. DBC.siegePresets.Keys.Order().Select(number => guild.all<Preset>().find(number) ?? Preset.CreateBuilder().SetNumber(number).Build())];

    public static int count(Guild guild) => guild.all<Preset>().Sum(static preset => preset.Value.SlotCount);

    public static bool contain(Guild guild, long userId, int defence) =>
        guild.all<Preset>().Any(preset => preset.Value.SlotList.Any(slot => slot.UserId == userId && slot.FormationId == defence));

    public static void put(Guild guild, Preset preset, long userId, int defence) =>
        guild.all<Preset>().put(preset.Number, preset.ToBuilder().AddSlot(PresetSlot.CreateBuilder().SetUserId(userId).SetFormationId(defence)).Build());

    /// <summary>Those that do not stay go.</summary>
    public static void keep(Guild guild, Preset preset, Func<PresetSlot, bool> stays) =>
        guild.all<Preset>().put(preset.Number, preset.ToBuilder().ClearSlot().AddRangeSlot(preset.SlotList.Where(stays)).Build());

    /// <summary>Who has left takes his defences with him. Residents who are new find a place by themselves; officers may send them elsewhere.</summary>
    public void tidy(Guild guild)
    {
        foreach (var preset in of(guild))
            if (preset.SlotList.Any(slot => !stays(slot))) keep(guild, preset, stays);
        var known = guild.get<SiegeSeason>().PlannedList;
        var residents = guild.members.Select(static member => (long)member.Key).Where(static member => Residents.find(member) is { daysAway: 0 }).ToList();
        if (known.SequenceEqual(residents)) return;
        // The strongest stand beside the weakest, so that everybody finds somebody to beat in every keep.
        double middle = residents.Select(static resident => Residents.find(resident)!.level).DefaultIfEmpty(0).Average();
        foreach (long resident in residents.Except(known).OrderByDescending(resident => Math.Abs(Residents.find(resident)!.level - middle)))
            foreach (var (number, team) in Defences.of(players, resident))
                // The keeps that let in the fewest come first.
                if (of(guild).FindLast(preset => preset.SlotCount < slotsOfResidents && SiegeMap.lets(Defences.limitOf(preset), team)) is { } free)
                    put(guild, free, resident, number);
        guild.set(guild.get<SiegeSeason>().ToBuilder().ClearPlanned().AddRangePlanned(residents).Build());

        bool stays(PresetSlot slot) =>
            guild.officeOf(slot.UserId) != null && (Residents.find(slot.UserId) != null
                || players.open(slot.UserId)?.all<FormationInit>().find(slot.FormationId) != null);
    }
}
