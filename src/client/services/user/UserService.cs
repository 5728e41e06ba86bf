using pb_user;
using static Received;
using User = runtime.user.User;

namespace module.service;

/// <summary>The player: what he owns, how far he is, and his settings that the server keeps.</summary>
public sealed partial class UserService : ServiceBase
{
    public override void start()
    {
        // Views read it before the login.
        Runtime.user = new();
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_USERBUFF_UPDATE>(buffUpdateHandler);
        recv<S_USERBUFF_REMOVE>(buffRemoveHandler);
        listenToPlayers();
        listenToAccount();
        listenToItems();
    }

    void initHandler(S_INIT message)
    {
        var user = new User
        {
            id = message.UserId,
            name = message.Name,
            level = message.Level,
            seenLevel = message.Level,
            exp = message.Exp,
            maxLevelUtc = message.MaxLevelUtc,
            repMonsterId = message.RepMonster,
            gold = count(message.Gold),
            realDiamond = count(message.Diamond),
            decienergy = count(message.Decienergy),
            energyMax = count(message.DecienergyMax) / User.energyUnit,
            energyTime = Runtime.time.until(message.NextEnergyUtc),
            invitation = count(message.Invitation),
            invitationTime = Runtime.time.until(message.NextInvitationUtc),
            glory = count(message.Glory),
            guildpoint = count(message.Guildpoint),
            rtapoint = count(message.Rtapoint),
            luckycharm = count(message.Luckycharm),
            token = count(message.Token),
            battery = count(message.Battery),
            devilmon = count(message.DevilmonCount),
            devilmonLesser = count(message.Devilmon4Count),
            mushroomCount = count(message.MushroomCount),
            soulmon = count(message.SoulmonCount),
            doubleExpCard = count(message.DoubleExpCard),
            freeUnequipCard = count(message.FreeUnequipCard),
            renameCard = count(message.RenameCard),
            guildSpeaker = count(message.GuildSpeaker),
            guildRenamer = count(message.GuildRenamer),
            isGm = message.IsGm
        };
        user.evolvemonDict[2] = count(message.Evolvemon2Count);
        user.evolvemonDict[3] = count(message.Evolvemon3Count);
        user.evolvemonDict[4] = count(message.Evolvemon4Count);
        user.evolvemonDict[5] = count(message.Evolvemon5Count);
        if (message.HasBottle) user.expBottle = new() { count = count(message.Bottle.Count), exp = count(message.Bottle.Exp) };
        foreach (var card in message.CardList) user.updateCard(card.Id, card.Count);
        (Runtime.user, Runtime.profile) = (user, new());
        // Who tests the game may stop it for longer than a line stays open.
        Network.ignorePong = message.IsGm;
        foreach (var buff in message.UserbuffList) user.buffCenter.update(buff);
        RoamingData.serverData = [];
        foreach (var setting in message.ClientSettingList) RoamingData.serverData[setting.Key] = setting.Value;
        Setting.loadRoaming();
    }

    void buffUpdateHandler(S_USERBUFF_UPDATE message)
    {
        Runtime.user.buffCenter.update(message.Userbuff);
        sys.dispatch(UserNotification.BUFF_UPDATE);
    }

    void buffRemoveHandler(S_USERBUFF_REMOVE message)
    {
        Runtime.user.buffCenter.remove(message.Id);
        sys.dispatch(UserNotification.BUFF_UPDATE);
    }
}
