using module.service;
using runtime.common;
using runtime.monster;

namespace module.handler;

/// <summary>What the monster windows ask for.</summary>
public sealed class MonsterHandler : HandlerBase
{
    [Inject] readonly MonsterService service = null!;
    [Inject] readonly AIService aiService = null!;

    public override void start()
    {
        sys.listen(MonsterEvent.BUY_BAG, onBuyBag);
        sys.listen(MonsterEvent.SET_RESERVE, onSetReserve);
        sys.listen(MonsterEvent.POWERUP, onPowerup);
        sys.listen(MonsterEvent.POWERUP_BOTTLE, onPowerupBottle);
        sys.listen(MonsterEvent.EVOLVE, onEvolve);
        sys.listen(MonsterEvent.UNITIZE, onUnitize);
        sys.listen(MonsterEvent.TRANSFER, onTransfer);
        sys.listen(MonsterEvent.TRANSFER_STORAGE, onTransferStorage);
        sys.listen(MonsterEvent.TALENT_EVOLVE, onTalentEvolve);
        sys.listen(MonsterEvent.TALENT_CONFIRM, onTalentConfirm);
        sys.listen(MonsterEvent.TALENT_FORGET, onTalentForget);
        sys.listen(MonsterEvent.PHYSIQUE_RESET, onPhysiqueReset);
        sys.listen(MonsterEvent.SET_REP, onSetRep);
        sys.listen(MonsterEvent.MARK, onMark);
        sys.listen(MonsterEvent.SAVE_AI, onSaveAi);
    }

    void onBuyBag()
    {
        if (Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_BUY_MONSTER_SLOT))
        {
            GuideManager.guideBoard?.shake();
            return;
        }
        var constants = DBC.monsterConstants;
        if (Runtime.monster.bagBuyCount >= constants.bagBuyCountMax) View.prompt(DBC.text.monster_slot_full);
        else
            View.open(WINDOW_ID.BUY, new BuyData
            {
                content = strutil.param(DBC.text.buy_slot_dialog, strutil.grouped(constants.bagBuyCostGold), constants.bagBuySlots),
                gold = constants.bagBuyCostGold,
                onYes = Handler.make(service.buyBag)
            });
    }

    void onSetReserve(int[] monsterIds, bool toReserve)
    {
        if (toReserve) service.moveToReserve(monsterIds);
        else service.moveToMain(monsterIds);
    }

    void onPowerup(int monsterId, PowerupMaterial[] materials) => service.powerup(monsterId,
        getParams(materials, POWERUP_MATERIAL.MONSTER), getParams(materials, POWERUP_MATERIAL.STORED_MONSTER),
        count(materials, POWERUP_MATERIAL.DEVILMON), count(materials, POWERUP_MATERIAL.DEVILMON_LESSER),
        getParams(materials, POWERUP_MATERIAL.EXPBOTTLE).Sum(), count(materials, POWERUP_MATERIAL.SOULMON));

    void onPowerupBottle(PowerupMaterial[] materials) =>
        service.powerupBottle(getParams(materials, POWERUP_MATERIAL.MONSTER), getParams(materials, POWERUP_MATERIAL.STORED_MONSTER));

    void onEvolve(int monsterId, PowerupMaterial[] materials) => service.evolve(monsterId,
        getParams(materials, POWERUP_MATERIAL.MONSTER), getParams(materials, POWERUP_MATERIAL.STORED_MONSTER), getPlans(materials),
        count(materials, POWERUP_MATERIAL.EVOLVE_CARD));

    void onUnitize(int star, PowerupMaterial[] materials) =>
        service.unitize(star, getParams(materials, POWERUP_MATERIAL.MONSTER), getParams(materials, POWERUP_MATERIAL.STORED_MONSTER), getPlans(materials));

    void onTransfer(int monsterId, int materialId) => service.transfer(monsterId, materialId);
    void onTransferStorage(int monsterId, int storedId) => service.transferStorage(monsterId, storedId);
    void onTalentEvolve(int monsterId, int targetStar, bool useAlternative) => service.talentEvolve(monsterId, targetStar, useAlternative);
    void onTalentForget(int monsterId) => service.talentForget(monsterId);
    void onPhysiqueReset(int monsterId) => service.physiqueReset(monsterId);
    void onSetRep(int monsterId) => service.setRep(monsterId);
    void onMark(int monsterId, int mark) => service.mark(monsterId, mark);
    void onSaveAi(int monsterId) => aiService.save(monsterId);

    void onTalentConfirm(int monsterId)
    {
        if (Runtime.monster.get(monsterId) is { } monster) service.talentLearn(monster);
    }

    static List<int> getParams(PowerupMaterial[] materials, POWERUP_MATERIAL type) =>
        [.. materials.Where(material => material.type == type).Select(static material => material.param)];
    static int count(PowerupMaterial[] materials, POWERUP_MATERIAL type) => materials.Count(material => material.type == type);
    static List<EvolveMonster> getPlans(PowerupMaterial[] materials) =>
        [.. materials.Where(static material => material.type == POWERUP_MATERIAL.EVOLVE_MONSTER).Select(static material => material.evolveMonster!)];
}
