/// <summary>Who has brought the guild how many points this week.</summary>
public sealed class WindowGuildquestrank : WindowBase
{
    [Part] Button typeBtn;
    [Part] Box typeMenu, emptyObj;
    [Part] DataListVirtual typeList, list;

    /// <summary>The first one stands for all.</summary>
    int[] questGroupIds = [];
    string[] questGroupNames = [];
    int questGroupId;

    protected override void onAwake()
    {
        base.onAwake();
        typeBtn.onClick = () => View.popui(typeMenu);
        typeList.onClick = onType;
    }

    protected override void onOpen()
    {
        if (questGroupIds.Length == 0)
        {
            (questGroupIds, questGroupNames) = ([0, .. DBC.guildQuestGroups.Keys], [DBC.text.all, .. DBC.guildQuestGroups.Values.Select(static group => group.name)]);
            typeList.fill(questGroupNames);
        }
        typeList.setSelectIndexMute(0);
        (typeBtn.label, questGroupId) = (DBC.text.all, 0);
        list.fill([]);
        emptyObj.active = false;
        sys.dispatch(GuildQuestEvent.GET_CONTRIBUTION);
    }

    void onType(int index)
    {
        View.hidePopui();
        (questGroupId, typeBtn.label) = (questGroupIds[index], questGroupNames[index]);
        showQuestContribution();
    }

    public void showQuestContribution()
    {
        list.fill(Runtime.gquest?.getContributions(questGroupId) ?? []);
        emptyObj.active = list.datas.Count == 0;
    }
}
