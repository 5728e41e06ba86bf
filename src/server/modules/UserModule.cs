using pb_user;
using protocol;
using server.game;

namespace server.modules;

/// <summary>The player himself: name, purse, energy, and the settings that he takes along to every machine.</summary>
sealed class UserModule(Players players, Guilds guilds) : IServerModule
{
    const int secondsPerEnergy = 300, secondsPerInvitation = 1800;
    const int firstEnergy = 30, firstGold = 20000, firstDiamond = 300, firstBatteries = 3, firstCards = 1, firstCardKinds = 3, firstHelpers = 1;

    /// <summary>All settings go out in one message with the player, which a frame has to hold.</summary>
    const int mostSettingBytes = 48 << 10;

    public void register(Router router)
    {
        router.on<C_SAVE_SETTING>(saveSetting);
        router.on<C_RENAME>(rename);
        router.on<C_USE_BATTERY>(useBattery);
        router.on<C_ACCOUNT_INITIALIZE>(startOver);
        router.tell<S_INIT>(static (_, before, after) =>
            Difference.fill(S_UPDATE.CreateBuilder(), before!, after!, nameof(S_INIT.UserId), nameof(S_INIT.IsGm))
                .AddRangeUserbuffCard(after!.CardList.Except(before!.CardList)).Build());
    }

    public void welcome(Player player) => player.user = S_INIT.CreateBuilder()
        .SetUserId(player.id).SetName(player.name).SetLevel(1).SetGold(firstGold).SetDiamond(firstDiamond)
        .SetDecienergy(firstEnergy * Player.energyUnit).SetDecienergyMax(DBC.userLevels[1].maxEnergy * Player.energyUnit)
        .SetNextEnergyUtc(0).SetInvitation(DBC.constants.invitationMax).SetNextInvitationUtc(0).SetBattery(firstBatteries).SetRenameCard(firstCards)
        .SetMushroomCount(firstHelpers).SetSoulmonCount(firstHelpers)
        .AddRangeCard(DBC.usercards.Keys.Take(firstCardKinds).Select(static id => UserbuffCard.CreateBuilder().SetId(id).SetCount(firstCards).Build()))
        .SetBottle(pb_common.ExpBottle.CreateBuilder().SetCount(0).SetExp(0)).Build();

    public void arrive(Player player)
    {
        recover(player);
        CardModule.endBuffs(player);
    }

    public IEnumerable<Message> initial(Player player)
    {
        var user = player.user.ToBuilder().AddRangeClientSetting(player.all<ClientSetting>().Select(s => s.Value));
        // Whoever has not seen his new levels rises to them again.
        var unseen = player.all<pb_kept.NewLevel>().find(0);
        if (unseen is { HasBefore: true }) user.SetLevel(unseen.Before);
        yield return user.Build();
        if (unseen != null) yield return S_UPDATE.CreateBuilder().SetLevel(unseen.Level).Build();
    }

    /// <summary>Energy and invitations come back with time, also while nobody plays, until they have reached their maximum.</summary>
    public void tick(Player player)
    {
        if (++player.played % 60 == 0) players.save(player);
        arrive(player);
    }

    public static void recover(Player player)
    {
        var user = player.user;
        var (energy, nextEnergy) = refill(user.Decienergy, user.DecienergyMax, Player.energyUnit, secondsPerEnergy, user.NextEnergyUtc);
        var (invitation, nextInvitation) = refill(user.Invitation, DBC.constants.invitationMax, 1, secondsPerInvitation, user.NextInvitationUtc);
        player.change(user => user.SetDecienergy(energy).SetNextEnergyUtc(nextEnergy).SetInvitation(invitation).SetNextInvitationUtc(nextInvitation));
    }

    /// <param name="next">When the next unit comes; 0 while there is nothing to wait for.</param>
    static (int value, long next) refill(int value, int most, int unit, int seconds, long next)
    {
        if (value >= most) return (value, 0);
        long now = Now.seconds;
        if (next == 0) next = now + seconds;
        long units = now < next ? 0 : (now - next) / seconds + 1;
        value = (int)Math.Min(most, value + units * unit);
        return (value, value == most ? 0 : next + units * seconds);
    }

    static Message? saveSetting(Player player, C_SAVE_SETTING request)
    {
        if (request.Key == runtime.reward.Seen.setting)
        {
            Unseen.see(player, request.Value);
            return null;
        }
        var settings = player.all<ClientSetting>();
        int id = settings.FirstOrDefault(s => s.Value.Key == request.Key).Key;
        var changed = ClientSetting.CreateBuilder().SetKey(request.Key).SetValue(request.Value).Build();
        if (settings.Where(s => s.Key != id).Sum(s => s.Value.SerializedSize) + changed.SerializedSize <= mostSettingBytes)
            settings.put(id == 0 ? player.newId() : id, changed);
        else engine.Log.warning($"The setting {request.Key} of player {player.id} is too long to keep.");
        return null;
    }

    S_RENAME rename(Player player, C_RENAME request)
    {
        if (UserHelper.checkNickname(request.Name) != null) throw new Refused(S_RENAME.Types.ERROR_CODE.NAME_INVALID);
        if (players.findByName(request.Name) is { } other && other != player.id) throw new Refused(S_RENAME.Types.ERROR_CODE.NAME_ALREADY_USED);
        if (player.user.RenameCard < 1) throw new Refused(S_RENAME.Types.ERROR_CODE.NOT_ENOUGH_RENAME_CARD);
        players.rename(player, request.Name);
        player.change(user => user.SetName(request.Name).SetRenameCard(user.RenameCard - 1));
        return S_RENAME.DefaultInstance;
    }

    static S_USE_BATTERY useBattery(Player player, C_USE_BATTERY request)
    {
        var user = player.user;
        if (request.Count < 1 || request.Count > user.Battery) throw new Refused(S_USE_BATTERY.Types.ERROR_CODE.NOT_ENOUGH_BATTERY);
        if (player.isFullOfEnergy) throw new Refused(S_USE_BATTERY.Types.ERROR_CODE.ENERGY_FULL);
        player.change(user => user.Battery -= request.Count);
        player.gainEnergy(request.Count * DBC.constants.batteryEnergy);
        return S_USE_BATTERY.CreateBuilder().SetCount(request.Count).Build();
    }

    /// <summary>The client starts again after this and finds an account without a player.</summary>
    S_ACCOUNT_INITIALIZE startOver(Player player, C_ACCOUNT_INITIALIZE request)
    {
        if (guilds.of(player.id) != null) throw new Refused(S_ACCOUNT_INITIALIZE.Types.ERROR_CODE.MUST_QUIT_GUILD);
        players.delete(player);
        return S_ACCOUNT_INITIALIZE.DefaultInstance;
    }
}
