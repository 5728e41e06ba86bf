using commdef;
using runtime.battle;

/// <summary>An attack on a keep: which of its defences have fallen by now.</summary>
[Templated]
public sealed class ResultInfoSiege : Component
{
    static readonly int taken = Animator.id("is_taken"), win = Animator.id("win");

    [Part] Text myNameLabel, myGuildNameLabel, myPointLabel, rivalNameLabel, rivalGuildNameLabel;
    [Part] Box keepObj, postObj;
    [Part] SiegeReactorLabel keepLabel;
    [Part] HorizontalGroup bgGroup, slotGroup;
    [Part] Box[] keepBgs;
    [Part] Animator[] keepSlots;

    public void setResult(SiegeResult result)
    {
        (myNameLabel.text, myGuildNameLabel.text) = (DuelSides.self, Runtime.guild.profile?.name ?? "");
        (rivalNameLabel.text, rivalGuildNameLabel.text) = (DuelSides.name(result.rivalLevel, result.rivalName), result.rivalGuildName ?? "");
        (keepObj.active, postObj.active) = (result.keep != null, result.keep == null);
        myPointLabel.color = result.keep == null ? Config.color.green : Config.color.white;
        myPointLabel.text = DuelSides.gain(result.keep == null ? result.postContribution : result.contribution);
        if (result.keep is not { } keep) return;
        if (Runtime.siege?.warInfo is { } war) rivalGuildNameLabel.color = SiegeHelper.getRealColorByCamp(war.getCampType(keep.campId));
        keepLabel.setKeep(keep);
        for (int i = 0; i < keepSlots.Length; i++) keepBgs[i].active = keepSlots[i].node.active = i < result.slots.Count;
        bgGroup.layout();
        slotGroup.layout();
        for (int i = 0; i < Math.Min(result.slots.Count, keepSlots.Length); i++)
        {
            if (i == result.attackSlot && result.result == BATTLE_RESULT.BR_WIN) keepSlots[i].trigger(win);
            else keepSlots[i].setBool(taken, i != result.attackSlot && result.slots[i]);
        }
    }
}
