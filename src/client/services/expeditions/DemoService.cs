/*
 * Asks for a trial battle by template id, enters it when the server sends S_ENTER_BATTLE, and
 * reports only whether it was won, through battle.resultTest.
 */
using commdef;
using op;
using pb_demo;

namespace module.service;

/// <summary>Battles in which the player tries out a monster that he may not have.</summary>
public sealed class DemoService : ModeService
{
    public override void start()
    {
        recv<S_START>(startHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_RESULT>(resultHandler);
    }

    public void start(int templateId) => send(OPCODE.DEMO_C_START, C_START.CreateBuilder().SetTemplateId(templateId).Build());

    static void startHandler(S_START answer) => checkEntry(answer, answer.Result);

    static void enterHandler(S_ENTER_BATTLE message)
    {
        var info = new runtime.battle.BattleInfo { battleType = BATTLE_TYPE.BTL_DEMO, demoId = message.TemplateId };
        // There is one stage and no listed enemy, so only the templates in the message are
        // preloaded. Automatic play is switched off in the callback because createBattleData has
        // just set it from the settings.
        enter(new(info, DBC.demoConstants.battleScene, 1, []) { pictures = BATTLE_TYPE.BTL_SCENARIO }, message.MonsterTemplateList, static () => battle.isAuto = false);
    }

    static void resultHandler(S_RESULT message)
    {
        battle.resultTest = new(message.Result == BATTLE_RESULT.BR_WIN);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }
}
