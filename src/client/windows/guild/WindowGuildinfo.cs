using runtime.common;
using runtime.guild;

/// <summary>The house of another guild from outside, and its door.</summary>
public sealed class WindowGuildinfo : WindowBase
{
    [Part] Text nameLabel, memberLabel, introLabel;
    [Part] DataListVirtual tierList, list;
    [Part] Button joinBtn, cancelBtn;
    [Part] Image homeImage, bannerImage;

    GuildProfile? data;

    protected override void onAwake()
    {
        base.onAwake();
        introLabel.markup = false;
        list.registerDeco(["status"]);
        joinBtn.onClick = () => sys.dispatch(GuildEvent.JOIN, data!.id);
        cancelBtn.onClick = () => sys.dispatch(GuildEvent.CANCEL_JOIN, data!.id);
    }

    protected override void onOpen()
    {
        data = initParam as GuildProfile ?? data;
        if (data == null) return;
        nameLabel.text = data.name;
        memberLabel.text = $"{data.members.Count}/{DBC.guildConstants.memberCount}";
        introLabel.text = data.introduction;
        (homeImage.sprite, bannerImage.sprite) = (GuildColours.home(data.id), GuildColours.banner(data.id));
        tierList.fill(new TierData[]
        {
            new() { type = TIER_TYPE.GUILD_WAR, tier = data.gwarTier }, new() { type = TIER_TYPE.GUILD_SIEGE, tier = data.siegeTier },
            new() { type = TIER_TYPE.GUILD_QUEST, point = data.questPoint }
        });
        list.fill(data.members);
        joinBtn.label = data.isAutoJoin ? DBC.text.directly_join : DBC.text.request_join;
        recheckJoin();
    }

    public void recheckJoin()
    {
        if (data == null) return;
        bool canCome = !Runtime.guild.inGuild && data.members.Count < DBC.guildConstants.memberCount, knocks = Runtime.guild.isGuildRequesting(data.id);
        (joinBtn.node.active, cancelBtn.node.active) = (canCome && !knocks, canCome && knocks);
    }
}
